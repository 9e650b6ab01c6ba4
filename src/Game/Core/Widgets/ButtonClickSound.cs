using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Gives a button a sound of its own in place of the click that all have.</summary>
public sealed class ButtonClickSound : Component
{
    /// <summary>The sound.</summary>
    [Authored] ESoundType soundType;

    [Child(".")] Button button = null!;

    protected override void OnStart() => button.Clicked.Listen(WhileAlive, () => soundType.Play());
}
