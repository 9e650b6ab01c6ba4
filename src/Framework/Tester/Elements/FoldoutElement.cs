using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A title bar that opens and closes a body.</summary>
public sealed class FoldoutElement : Element
{
    [Child] Foldout title = null!;

    /// <summary>It was opened or closed.</summary>
    public event Action<bool>? Changed
    {
        add => title.Changed += value;
        remove => title.Changed -= value;
    }

    /// <summary>The title bar, which has room for a button at its end.</summary>
    [Child] public Element Header { get; private set; } = null!;

    [Child] public Element Body { get; private set; } = null!;

    public string Text { get => title.Text; set => title.Text = value; }

    public bool IsOpen { get => title.IsOn; set => title.IsOn = value; }
}
