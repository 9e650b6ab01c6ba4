using Engine.Figures;
using Engine.Ways;

namespace Tests.Examples;

/// <summary>Walks to a goal as soon as the scene starts.</summary>
public sealed class Stroller : Component
{
    /// <summary>Where it goes.</summary>
    [Authored] SceneObject goal = null!;

    [Child(".")] Walker walker = null!;
    [Child(".")] Animator animator = null!;

    /// <summary>Whether it stands at its goal.</summary>
    public bool HasArrived => walker.HasWay && walker.RemainingDistance < 0.05f;

    protected override void OnStart()
    {
        animator.Play("Walk");
        walker.GoTo(goal.Position);
    }
}
