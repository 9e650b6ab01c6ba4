namespace Engine.Interface;

/// <summary>Named colours, style classes and icons. All sheets of the content are in force together.</summary>
public sealed class StyleSheet : Asset
{
    /// <summary>Colour tokens, in hex.</summary>
    [Authored] public Dictionary<string, Color> Colors { get; private set; } = [];

    /// <summary>Styles by class name; <c>name:state</c> holds in that state only.</summary>
    [Authored] public Dictionary<string, string> Classes { get; private set; } = [];

    /// <summary>Icons of several colours. Each layer is an icon's name, its colour and its share of the size.</summary>
    [Authored] public Dictionary<string, string[]> Icons { get; private set; } = [];

    public override void Check(Problems problems)
    {
        foreach ((string name, string line) in Classes)
            Theme.Current.Check(line, name, problems);
    }
}
