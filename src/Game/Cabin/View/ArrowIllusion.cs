namespace Sunmerra.Cabin;

/// <summary>
/// Arrows, a metre apart, that each slide into the next one's place: the row seems to crawl along the floor.
/// </summary>
public sealed class ArrowIllusion : Component
{
    const float Seconds = 0.5f;

    /// <summary>What slides, along its own -z.</summary>
    [Authored] SceneObject[] arrows = [];

    protected override void OnStart()
    {
        foreach (var arrow in arrows)
            arrow.TweenLocalMove(arrow.LocalPosition - arrow.LocalRotation.Turn(Vector3.UnitZ), Seconds)
                .Looped(Tween.Forever);
    }
}
