/*
 * Keeps the option texts and the index of the chosen one, whose text it shows as its own label. A
 * click spawns a list from a template, fills it with one button per option and places it below or
 * above the control. Choosing an option closes the list and then sets Index; the modal's Escaped
 * signal or a press on the list's root only closes it.
 */
namespace Engine.Interface;

/// <summary>Shows one of several options, and all of them in a list when clicked.</summary>
public sealed class DropDown : Control
{
    const float ListGap = 12;

    /// <summary>What can be chosen.</summary>
    [Authored] string[] options = [];

    /// <summary>The option that is chosen.</summary>
    [Authored(Min = 0)] int index;

    /// <summary>The open list, where it is not that of the kit.</summary>
    [Authored] Template? listTemplate;

    /// <summary>An option in the open list, where it is not that of the kit.</summary>
    [Authored] Template? optionTemplate;

    SceneObject? opened;

    /// <summary>Another option was chosen.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            // Copies the options and fits the old index to them without raising Changed: index 4
            // becomes 1 when only two options are left.
            options = [.. value];
            SetWithoutNotice(index);
        }
    }

    public int Index
    {
        get => index;
        set
        {
            // The comparison comes after clamping, so an index out of range raises Changed only if
            // the clamped one is new.
            int before = index;
            SetWithoutNotice(value);
            if (index != before)
                Changed?.Invoke(index);
        }
    }

    protected override string BaseStyle => "drop-down";

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(int option)
    {
        // The inner Math.Max keeps the upper bound at 0 when there are no options, since
        // Math.Clamp throws for a maximum below its minimum.
        index = Math.Clamp(option, 0, Math.Max(0, options.Length - 1));
        Text = options.ElementAtOrDefault(index) ?? "";
    }

    protected override void OnCreate() => SetWithoutNotice(index);

    protected override void OnDisable() => opened?.Destroy();

    protected override void OnClick()
    {
        opened = (listTemplate ?? Content.Template("DropDownList")).Spawn(Object);
        opened.Require<Modal>().Escaped.Add(Close);
        opened.Require<Element>().Pressed += _ => Close();

        var list = opened.Find("Options")!.Require<Element>();
        for (int i = 0; i < options.Length; i++)
            AddOption(list, i);

        Rect own = Rect.Between(list.Parent!.ToLocal(ScreenRect.Min), list.Parent.ToLocal(ScreenRect.Max));
        list.Width = own.Size.X;
        // With the control from 900 to 960 in a parent 1080 high, a list of 300 would end at 1272,
        // so it goes above, at 900 - 12 - 300 = 588.
        bool fitsBelow = own.Max.Y + ListGap + list.Height <= list.Parent.Height;
        float top = fitsBelow ? own.Max.Y + ListGap : Math.Max(0, own.Min.Y - ListGap - list.Height);
        list.Position = new(own.Min.X, top);
    }

    protected override void PaintContent(Painter painter)
    {
        base.PaintContent(painter);
        Vector2 middle = new(Area.Size.X - Style.Padding.Right / 2, Area.Center.Y);
        painter.Sprite(Sprite.Named("chevron-down"), Rect.Around(middle, new(Style.TextSize)), Style.Color);
    }

    void AddOption(Element list, int option)
    {
        var row = (optionTemplate ?? Content.Template("DropDownOption")).Spawn(list.Object);
        var button = row.Require<Button>();
        row.Name = button.Text = options[option];
        button.SetState(ControlState.On, option == index);
        if (option == index)
            opened!.Require<Modal>().First = button;
        button.Clicked.Add(() =>
        {
            // Closing comes first, so that handlers of Changed run when the list is already gone.
            Close();
            Index = option;
        });
    }

    void Close()
    {
        opened?.SetActive(false);
        opened?.Destroy();
        opened = null;
    }
}
