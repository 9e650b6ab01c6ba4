using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>An on-screen button that tells whether it is down.</summary>
public sealed class UIVirtualButton : Component
{
    /// <summary>Raised with true when it goes down and with false when it comes up.</summary>
    public event Action<bool>? StateChanged;

    /// <summary>Raised when a press ends on it.</summary>
    [Authored] public Signal Clicked { get; } = new();

    protected override void OnCreate()
    {
        var button = Object.Require<Button>();
        button.Pressed += _ => StateChanged?.Invoke(true);
        button.Released += _ => StateChanged?.Invoke(false);
        button.Clicked.Add(Clicked.Raise);
    }
}
