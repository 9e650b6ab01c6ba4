using Engine.Bodies;
using Engine.Sound;

namespace Tests.Examples;

/// <summary>Swings open, with a sound, while somebody is near. The worked example of docs/engine.md.</summary>
public sealed class AutomaticDoor : Component
{
    /// <summary>Degrees between shut and open.</summary>
    [Authored(Min = 0, Max = 180)] float swing = 90;

    /// <summary>What is heard as it opens.</summary>
    [Authored] SoundClip sound = null!;

    /// <summary>What turns.</summary>
    [Child] SceneObject hinge = null!;

    /// <summary>The trigger that notices people.</summary>
    [Child] Shape sensor = null!;

    int visitors;
    Tween? turning;

    /// <summary>Whether it has swung all the way.</summary>
    public bool IsOpen { get; private set; }

    protected override void OnEnable()
    {
        sensor.Entered += Welcome;
        sensor.Exited += SeeOff;
        WhileEnabled.Add(() => sensor.Entered -= Welcome);
        WhileEnabled.Add(() => sensor.Exited -= SeeOff);
    }

    // A trigger notices every shape, also the floor and the door's own leaf.
    static bool IsPerson(Shape shape) => shape.Object.Tag == "Person";

    void Welcome(Shape shape)
    {
        if (!IsPerson(shape) || ++visitors > 1) return;
        new SoundSource(sound).Play();
        TurnTo(swing).OnComplete(() => IsOpen = true);
    }

    void SeeOff(Shape shape)
    {
        if (!IsPerson(shape) || --visitors > 0) return;
        IsOpen = false;
        TurnTo(0);
    }

    Tween TurnTo(float degrees)
    {
        turning?.Kill();
        return turning = hinge.TweenLocalEuler(new(0, -degrees, 0), 0.6f).Eased(Ease.OutCubic);
    }
}
