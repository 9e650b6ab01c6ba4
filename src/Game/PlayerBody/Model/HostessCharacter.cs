using Engine.Figures;

namespace Sunmerra.PlayerBody;

/// <summary>Lets a crew member strike a pose, but not so often that it wears thin.</summary>
public sealed class HostessCharacter : Component
{
    /// <summary>Seconds from one pose to the next.</summary>
    [Authored(Min = 0)] float idlePosCooldownSeconds = 5;

    float lastIdlePosTriggerTime = float.NegativeInfinity;

    /// <summary>Strikes the pose, unless the last one was only just now.</summary>
    public void SetIdlePos()
    {
        if (Clock.Time - lastIdlePosTriggerTime < idlePosCooldownSeconds) return;
        if (Object.GetInChildren<Animator>() is not { } animator) return;
        lastIdlePosTriggerTime = Clock.Time;
        animator.SetTrigger("IdlePos");
    }

    /// <summary>Stands straight and faces ahead at once, whatever was going on.</summary>
    public void PoseForPhoto()
    {
        Object.GetInChildren<Animator>()?.Play("Photo");
        Object.GetInChildren<Figure>()?.TakePose();
    }
}
