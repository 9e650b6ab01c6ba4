namespace Sunmerra.Cabin;

/// <summary>The small pull that is felt as something on wheels is taken hold of or let go.</summary>
public sealed class BrakeJolt : Component
{
    const float Seconds = 0.25f;

    /// <summary>Metres that the head gives way.</summary>
    const float Pull = 0.025f;

    [Authored] SceneObject head = null!;

    protected override void OnEnable() => PushableObject.OnPushStateChanged(
        (_, isPushed) => Tween.Value(this, 0, MathF.PI, Seconds, wave => Nod(isPushed ? wave : -wave)), WhileEnabled);

    void Nod(float wave) => head.LocalPosition = head.LocalPosition with { Z = Pull * MathF.Sin(wave) };
}
