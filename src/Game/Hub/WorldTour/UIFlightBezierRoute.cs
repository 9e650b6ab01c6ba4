using Engine.Interface;

namespace Sunmerra.Hub;

/// <summary>Flies a plane along a drawn route, nose first, growing towards the middle as if it climbed.</summary>
public class UIFlightBezierRoute : Component
{
    /// <summary>Seconds of one flight.</summary>
    [Authored(Min = 0)] float duration = 2.5f;

    /// <summary>Whether it starts by itself.</summary>
    [Authored] bool playOnEnable;

    /// <summary>Whether each flight is followed by the next at once.</summary>
    [Authored] bool loop;

    /// <summary>How the plane speeds up and slows down.</summary>
    [Authored] Ease ease = Ease.InOutSine;

    /// <summary>The plane's scale at both ends.</summary>
    [Authored] float minScale = 0.75f;

    /// <summary>Its scale in the middle.</summary>
    [Authored] float maxScale = 1.25f;

    /// <summary>Degrees to add for a picture whose nose does not point to the right.</summary>
    [Authored] float rotationOffset;

    Tween? flight;

    /// <summary>The route.</summary>
    [Authored] public UIBezierPathGraphic PathGraphic { get; init; } = null!;

    /// <summary>A plane seen from above, anchored to the top left corner of the route's element.</summary>
    [Authored] public Element PlaneIcon { get; init; } = null!;

    /// <summary>Where the plane is, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Whether the plane is under way.</summary>
    public bool IsPlaying => flight?.IsRunning == true;

    protected virtual float FlightDuration => duration;

    /// <summary>Flies the whole route.</summary>
    public Tween Play() => PlayFromTo(0, 1);

    /// <summary>Flies from one share of the route to another.</summary>
    public Tween PlayFromTo(float from, float to)
    {
        SetProgress(from);
        flight = Tween.Value(this, Progress, to, FlightDuration, Place).Eased(ease).WhileActive();
        return loop ? flight.Looped(Tween.Forever) : flight;
    }

    /// <summary>Ends a flight and puts the plane somewhere on the route.</summary>
    public void SetProgress(float progress)
    {
        flight?.Kill();
        Place(progress);
    }

    /// <summary>Ends a flight and puts the plane where the route begins.</summary>
    public void ResetToStart() => SetProgress(0);

    /// <summary>Lays the route between two elements; the plane keeps its share of the way.</summary>
    public void SetEndpoints(Element start, Element end)
    {
        PathGraphic.SetEndpoints(start, end);
        Place(Progress);
    }

    /// <summary>Ends a flight where it is.</summary>
    public virtual void Stop() => flight?.Kill();

    protected override void OnEnable()
    {
        if (playOnEnable)
            Play();
        else
            ResetToStart();
    }

    void Place(float progress)
    {
        Progress = Maths.Clamp01(progress);
        if (PathGraphic.Curve is not { } curve)
            return;
        PlaneIcon.Position = curve.PointAt(Progress);
        PlaneIcon.Object.LocalScale = new Vector3(Maths.Lerp(minScale, maxScale, MathF.Sin(Progress * MathF.PI)));
        PlaneIcon.Object.LocalEuler = new Vector3(0, 0, curve.HeadingAt(Progress) + rotationOffset);
    }
}
