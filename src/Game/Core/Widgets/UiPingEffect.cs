namespace Sunmerra.Core;

/// <summary>The ways in which an element can call for attention.</summary>
public enum PingStyle { Pulse, Heartbeat, Jelly, Bounce, Flip, Punch, Pop, Breathe }

/// <summary>Draws the eye to its element with a short movement, again and again.</summary>
public sealed class UiPingEffect : Component
{
    const int PunchSwings = 5;

    /// <summary>Seconds of one beat; every style is made of a few.</summary>
    [Authored(Min = 0.01)] float duration = 0.25f;

    /// <summary>Seconds between two pings.</summary>
    [Authored(Min = 0)] float restDelay = 1.7f;

    /// <summary>How large the styles that swell get.</summary>
    [Authored(Min = 0.01)] float pingScale = 1.15f;

    /// <summary>Units that a bounce rises.</summary>
    [Authored(Min = 0)] float bounceDistance = 14;

    /// <summary>Whether it goes on while the game stands still.</summary>
    [Authored] bool ignoreTimeScale = true;

    Vector3 restScale, restPosition;
    Tween? ping;

    /// <summary>The movement.</summary>
    [Authored] public PingStyle Style { get; private set; } = PingStyle.Bounce;

    /// <summary>Begins anew, from rest.</summary>
    public void StartPing()
    {
        StopPing();
        var motion = Style == PingStyle.Breathe
            ? Scale(1, pingScale, 4, Ease.InOutSine).Looped(Tween.Forever, Looping.BackAndForth)
            : Cycle().Pause(restDelay).Looped(Tween.Forever);
        ping = motion.Unscaled(ignoreTimeScale);
    }

    /// <summary>Puts the element back as it was made.</summary>
    public void StopPing()
    {
        ping?.Kill();
        (Object.LocalScale, Object.LocalPosition) = (restScale, restPosition);
    }

    /// <summary>Changes the movement at once.</summary>
    public void SetStyle(PingStyle style)
    {
        Style = style;
        if (IsActive) StartPing();
    }

    protected override void OnCreate() => (restScale, restPosition) = (Object.LocalScale, Object.LocalPosition);

    protected override void OnEnable() => StartPing();

    protected override void OnDisable() => StopPing();

    Sequence Cycle()
    {
        var (cycle, flat) = (new Sequence(this), new Vector2(pingScale, 1 / pingScale));
        return Style switch
        {
            PingStyle.Pulse => Beat(cycle, pingScale, 1),
            PingStyle.Heartbeat =>
                Beat(Beat(cycle, pingScale, 0.6f).Pause(0.35f * duration), float.Lerp(1, pingScale, 0.7f), 0.48f),
            PingStyle.Jelly => cycle
                .Append(Scale(Vector2.One, flat, 0.5f, Ease.OutQuad))
                .Append(Scale(flat, Vector2.One, 3, Ease.OutElastic)),
            PingStyle.Flip => cycle.Append(Move(0, MathF.Tau, 3, Ease.InOutBack, ShowTurned)),
            PingStyle.Punch =>
                cycle.Append(Object.TweenPunchScale(restScale * (pingScale - 1), 4 * duration, PunchSwings)),
            PingStyle.Pop => cycle.Append(Scale(1, 0, 1, Ease.InBack)).Append(Scale(0, 1, 1.6f, Ease.OutBack)),
            _ => Bounce(cycle),
        };
    }

    Sequence Beat(Sequence cycle, float peak, float beats) =>
        cycle.Append(Scale(1, peak, beats, Ease.OutQuad)).Append(Scale(peak, 1, beats, Ease.InQuad));

    Sequence Bounce(Sequence cycle)
    {
        Vector2 stretched = new(0.92f, 1.12f), squashed = new(1.18f, 0.82f);
        return cycle
            .Append(Move(0, bounceDistance, 1, Ease.OutQuad, ShowLifted))
            .Join(Scale(Vector2.One, stretched, 0.6f, Ease.OutQuad))
            .Append(Move(bounceDistance, 0, 0.8f, Ease.InQuad, ShowLifted))
            .Join(Scale(stretched, squashed, 0.8f, Ease.InQuad))
            .Append(Scale(squashed, Vector2.One, 1.2f, Ease.OutBack));
    }

    Tween Move(float from, float to, float beats, Ease ease, Action<float> show) =>
        Tween.Value(this, from, to, beats * duration, show).Eased(ease);

    Tween Scale(float from, float to, float beats, Ease ease) => Scale(new Vector2(from), new Vector2(to), beats, ease);

    Tween Scale(Vector2 from, Vector2 to, float beats, Ease ease) =>
        Tween.Value(this, from, to, beats * duration, ShowScaled).Eased(ease);

    void ShowScaled(Vector2 factor) => Object.LocalScale = restScale * new Vector3(factor, 1);

    void ShowLifted(float height) => Object.LocalPosition = restPosition - height * Vector3.UnitY;

    // Screens are flat: a turn about the upright axis shows only in the width.
    void ShowTurned(float angle) => ShowScaled(new Vector2(MathF.Cos(angle), 1));

    // Nothing here calls what follows.

    /// <summary>For trying the styles one after another.</summary>
    public void PlayNextStyle()
    {
        SetStyle((PingStyle)(((int)Style + 1) % Enum.GetValues<PingStyle>().Length));
        Log.Info($"UiPingEffect style: {Style}");
    }
}
