using Engine.Bodies;
using Engine.Figures;
using Engine.Ways;
using Sunmerra.Cabin;

namespace Sunmerra.Gate;

/// <summary>Somebody of the ground crew who has come aboard to hand something over, and then leaves for good.</summary>
public abstract class GroundCrewNpc : InteractableObject
{
    static readonly StateId Walk = "Walk";

    /// <summary>Where they walk off to; without it they stay until they vanish.</summary>
    [Authored] SceneObject? target;

    /// <summary>Seconds for a goodbye before they turn away.</summary>
    [Authored(Min = 0)] float goodbyeSeconds;

    /// <summary>Keeps the player at arm's length; on the way out it would push instead.</summary>
    [Child] Shape standingBody = null!;

    [Child(".")] Figure figure = null!;
    [Child(".")] Walker agent = null!;

    [Child(".")] protected Animator Animator { get; private set; } = null!;

    /// <summary>Whether they are on their way out.</summary>
    protected bool IsLeaving { get; private set; }

    protected static FirstPersonController? Player => ObjectManager.Instance.FirstPersonController;

    protected override void Step()
    {
        if (Player is not { } player) return;
        figure.LookPoint = player.CameraFollowTarget.Position;
        var isInView = !agent.Enabled && Vector3.Dot(Object.Forward, figure.LookPoint - Object.Position) > 0;
        figure.LookWeight = Maths.MoveTowards(figure.LookWeight, isInView ? 1 : 0, 3 * Clock.Delta);
    }

    /// <summary>Walks off, and is gone after so many seconds.</summary>
    protected Tween Leave(float seconds)
    {
        IsLeaving = true;
        Animator.SetBool(Walk, true);
        if (target is not null) After(goodbyeSeconds, () => WalkTo(target.Position));
        return After(seconds, Object.Destroy);
    }

    void WalkTo(Vector3 place)
    {
        (standingBody.Enabled, agent.Enabled, agent.MakesWay) = (false, true, true);
        agent.GoTo(place);
    }
}
