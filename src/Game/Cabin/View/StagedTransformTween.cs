using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Moves an object from waypoint to waypoint once the rear door has closed after a delivery.</summary>
public sealed class StagedTransformTween : Component
{
    /// <summary>What moves, if not this object.</summary>
    [Authored] SceneObject? objectToAnimate;

    /// <summary>The waypoints, in order.</summary>
    [Authored] List<Stage> stages = [];

    /// <summary>Whether it also turns as each waypoint is turned.</summary>
    [Authored] bool animateRotation;

    /// <summary>How each stage starts and ends.</summary>
    [Authored] Ease ease = Ease.Linear;

    Sequence? sequence;

    /// <summary>Runs through the stages from where the object is now.</summary>
    public void Play(Action? onComplete = null)
    {
        Kill();
        var (moving, reachable) = (objectToAnimate ?? Object, stages.FindAll(stage => stage.Target.IsAlive()));
        if (!moving.IsAlive() || reachable.Count == 0)
        {
            onComplete?.Invoke();
            return;
        }

        sequence = new Sequence(this);
        foreach (var stage in reachable)
        {
            sequence.Append(moving.TweenMove(stage.Target!.Position, stage.DurationSeconds).Eased(ease));
            if (animateRotation)
                sequence.Join(moving.TweenRotation(stage.Target.Rotation, stage.DurationSeconds).Eased(ease));
        }
        if (onComplete is not null) sequence.OnComplete(onComplete);
    }

    /// <summary>Stops where it is.</summary>
    public void Kill()
    {
        sequence?.Kill();
        sequence = null;
    }

    protected override void OnEnable() =>
        EventManager.Subscribe(Consts.EventNames.PlaneRearDoorCloseAfterDelivery, () => Play(), WhileEnabled);

    protected override void OnDisable() => Kill();

    /// <summary>One leg of the way.</summary>
    public sealed class Stage
    {
        /// <summary>Where it ends; a stage without one is left out.</summary>
        [Authored] public SceneObject? Target { get; init; }

        /// <summary>Seconds that it takes.</summary>
        [Authored(Min = 0.01)] public float DurationSeconds { get; init; } = 1;
    }
}
