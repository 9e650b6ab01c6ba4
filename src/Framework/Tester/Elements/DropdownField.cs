using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A named choice among texts.</summary>
public sealed class DropdownField : LabelledField
{
    [Child] DropDown menu = null!;

    public IReadOnlyList<string> Choices { get => menu.Options; set => menu.Options = value; }

    public int Index { get => menu.Index; set => menu.Index = value; }

    /// <summary>The chosen text. Setting one that is not among the choices changes nothing.</summary>
    public string Value
    {
        get => menu.Text;
        set => Index = Choices.ToList().IndexOf(value) is >= 0 and var found ? found : Index;
    }

    /// <summary>Adds a listener that is told every newly chosen text.</summary>
    public void OnChosen(Action<string>? callback) => menu.Changed += _ => callback?.Invoke(Value);
}
