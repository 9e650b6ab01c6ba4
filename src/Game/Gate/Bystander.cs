using Engine.Figures;

namespace Sunmerra.Gate;

/// <summary>Somebody who waits at the gate for another flight, and passes the time in one way.</summary>
public sealed class Bystander : Component
{
    const float LongestHeadStart = 6;

    /// <summary>The animator's state.</summary>
    [Authored] string state = "";

    [Child(".")] Animator animator = null!;

    // Each is somewhere else in the movement, or neighbours would move as one.
    protected override void OnStart() => animator.CrossFade(state, 0, 0, Chance.Range(0, LongestHeadStart));
}
