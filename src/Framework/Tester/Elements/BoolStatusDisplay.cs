/*
 * Shows a text in a box and keeps its bool solely as the presence of the active style class, which
 * is added beside the inactive one, not in its place.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <inheritdoc cref="IBoolStatusDisplay"/>
public sealed class BoolStatusDisplay : IBoolStatusDisplay
{
    readonly Element box = Elements.Column().WithClass(UIStyles.StatusBoxInactive);

    public BoolStatusDisplay(string text, bool value = false)
    {
        box.Add(Elements.Label(text));
        Value = value;
    }

    public bool Value
    {
        get => box.HasClass(UIStyles.StatusBoxActive);
        set => box.SetClass(UIStyles.StatusBoxActive, value);
    }

    public Element GetVisualElement() => box;
}
