using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>Shows some keys being pressed in turn.</summary>
public sealed class KeyChase : Component
{
    /// <summary>The keys, in the order they go down.</summary>
    [Authored] Element[] keys = [];

    /// <summary>Seconds that each stays down.</summary>
    [Authored(Min = 0.01)] float seconds = 0.6f;

    float startedAt;

    protected override void OnEnable() => startedAt = Clock.UnscaledTime;

    protected override void Step()
    {
        var turn = (int)((Clock.UnscaledTime - startedAt) / seconds);
        for (var i = 0; i < keys.Length; i++) keys[i].SetClass("key-down", i == turn % keys.Length);
    }
}
