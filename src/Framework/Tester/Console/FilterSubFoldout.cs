using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A group of words to filter the console by. Each word's switch is remembered; the group's is not.</summary>
public abstract class FilterSubFoldout(IElementFactory factory) : IGetVisualElement
{
    readonly List<Toggle> createdToggles = [];
    Toggle? enableToggle;

    /// <summary>A switch or a word has changed.</summary>
    public event Action? OnChanged;

    /// <summary>Its name, which is also part of the keys that its switches are stored under.</summary>
    public abstract string Name { get; }

    /// <summary>The words that are switched on; none while the group is off.</summary>
    public List<string> CurrentFilter => enableToggle is { IsOn: true } ? [.. ActiveWords.Distinct()] : [];

    protected IElementFactory Factory { get; } = factory;

    protected virtual IEnumerable<string> ActiveWords =>
        createdToggles.Where(toggle => toggle.IsOn).Select(toggle => toggle.Text);

    public abstract IEnumerable<string> GetFilterOptions();

    public virtual Element GetVisualElement() => Build(Name, out _);

    /// <summary>Builds the group, and gives the element that is greyed while the group is off.</summary>
    protected FoldoutElement Build(string title, out Element options)
    {
        var content = Factory.GetSubFoldout(title);
        var greyed = options = Elements.Column();
        enableToggle = content.Add(Factory.GetToggle("Enabled", isOn =>
        {
            greyed.IsEnabled = isOn;
            RaiseChanged();
        }));
        content.Add(Factory.GetLabel("Filters:"));
        content.Add(greyed).IsEnabled = false;
        foreach (string option in GetFilterOptions())
            createdToggles.Add(greyed.Add(MakeOption(option)));
        return content;
    }

    protected virtual Toggle MakeOption(string option) =>
        Factory.GetToggle(option, option + Name, _ => RaiseChanged(), defaultValue: true);

    protected void RaiseChanged() => OnChanged?.Invoke();
}
