using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A control with its name before it.</summary>
public abstract class LabelledField : Element
{
    /// <summary>The element that shows the name.</summary>
    [Child] public Label Caption { get; private set; } = null!;

    /// <summary>Its name. An empty one takes no room.</summary>
    public string Label
    {
        get => Caption.Text;
        set => (Caption.Text, Caption.IsDisplayed) = (value, !string.IsNullOrEmpty(value));
    }
}
