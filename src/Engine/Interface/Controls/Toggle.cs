namespace Engine.Interface;

/// <summary>
/// A control that is on or off. It looks like a tab; its classes show the difference with <c>:on</c>.
/// </summary>
public class Toggle : Control
{
    /// <summary>Whether it is on.</summary>
    [Authored] bool isOn;

    /// <summary>Whether only one of it and its exclusive siblings is on, as with tabs.</summary>
    [Authored] bool exclusive;

    /// <summary>It was turned on or off.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (value == isOn)
                return;
            SetWithoutNotice(value);
            Changed?.Invoke(value);
        }
    }

    protected override string BaseStyle => "tab";

    /// <summary>Sets it without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(bool value)
    {
        isOn = value;
        if (value && exclusive)
            foreach (var sibling in Object.Parent!.Children)
                if (sibling.Get<Toggle>() is { exclusive: true } other && other != this)
                    other.IsOn = false;
        Show();
    }

    protected override void OnCreate() => Show();

    protected override void OnClick() => IsOn = exclusive || !IsOn;

    /// <summary>Makes its look agree with its value.</summary>
    protected virtual void Show() => SetState(ControlState.On, isOn);
}
