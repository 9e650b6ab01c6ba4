/*
 * Stacks a value below a title row, built by Make, which fills the properties that are null until
 * then.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A value under its title, with a button that copies it if wanted.</summary>
public sealed class ValueBox : Element
{
    public Label Title { get; private set; } = null!;

    public Label ValueLabel { get; private set; } = null!;

    public Button? CopyButton { get; private set; }

    protected override string BaseStyle => UIStyles.ValueBoxClass;

    internal static ValueBox Make(string title, string? value, bool isCopyable)
    {
        var box = Elements.Make<ValueBox>(title);
        var titleRow = box.Add(Elements.Row());
        box.Title = titleRow.Add(Elements.Label(title).WithClass(UIStyles.DimText));
        // Only null gets the placeholder and its style; an empty string is shown as it is.
        box.ValueLabel = box.Add(Elements.Label(value ?? "no value"));
        box.ValueLabel.SetClass(UIStyles.ValueDescriptionClass, value is null);
        // Without a value there is no button, since it would copy the placeholder. Copy reads the
        // label when clicked, so a text set later is the one copied.
        if (isCopyable && value is not null)
            box.CopyButton = titleRow.Add(Elements.Button("Copy", box.Copy).WithClass(UIStyles.ValueCopyClass));
        return box;
    }

    void Copy() => Clipboard.Text = ValueLabel.Text;
}
