using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Builds from left to right, after a label that is shown while it has a text.</summary>
public sealed class RowFactory : ElementFactory
{
    readonly Label label;

    public RowFactory(string? name, IElementFactory? parent) : base(Elements.Row(), parent)
    {
        label = Content.Add(GetLabel(name));
        Text = label.Text;
    }

    public override string Text
    {
        get => label.Text;
        set => (label.Text, label.IsDisplayed) = (value, !string.IsNullOrEmpty(value));
    }
}
