using Engine.Figures;
using Engine.Ways;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Turns a passenger's head to the player, or to a thing, for as long as there is a reason to.</summary>
public sealed class NpcHeadAim : Component
{
    /// <summary>How much slower a head turns that has no reason to.</summary>
    const float LeisureHaste = 0.5f;

    /// <summary>How quickly, and for how many seconds, a head turns from one thing to another.</summary>
    const float TurnSmoothing = 6, TurnSeconds = 0.6f;

    /// <summary>Degrees from straight ahead beyond which the head lets go.</summary>
    [Authored(Min = 0, Max = 180)] float headAimMaxAngle = 95;

    /// <summary>Seconds in which it takes hold or lets go.</summary>
    [Authored(Min = 0)] float headAimTweenDuration = 0.4f;

    /// <summary>Per second: how quickly it follows; at 0, at once.</summary>
    [Authored(Min = 0)] float headAimFollowSmoothing = 15;

    Figure figure = null!;
    PassengerAttention attention = null!;
    LookAtLeisure leisure = null!;
    Walker walker = null!;
    Reason reasons;
    SceneObject? player, thing, lastFocus;
    float glanceUntil, watchUntil, turnsUntil;

    [Flags]
    enum Reason { None = 0, Order = 1, CalmDown = 2, LookAtWorld = 4 }

    /// <summary>Whether the passenger is asking for something.</summary>
    public bool IsOrderActive => (reasons & Reason.Order) != 0;

    /// <summary>What the passenger has ordered and the player holds, while it is looked at in place of the player.</summary>
    public SceneObject? Wanted { get; set; }

    /// <summary>Whether others are served first, so that whoever asks need not look at the player throughout.</summary>
    public bool IsPatient { get; set; }

    /// <summary>Whom the passenger chats with, and looks at while there is no reason to look elsewhere.</summary>
    public SceneObject? Company { get; set; }

    /// <summary>Whether the passenger asks or is comforted, or something near needs looking at.</summary>
    public bool HasReason => reasons != Reason.None;

    /// <summary>Degrees by which the shoulders turn along; none if they are free.</summary>
    public float? Shoulders { get; private set; }

    /// <summary>Whether there is a reason to look at anything now.</summary>
    public bool IsAiming => Target is not null;

    SceneObject? Player => player = player.IfAlive()
        ?? ObjectManager.InstanceIfExists?.FirstPersonController?.Object.FindDeep("TargetAim", ignoreCase: true);

    SceneObject? Target => thing.IfAlive() ?? Wanted.IfAlive()
        ?? ((reasons & (IsPatient ? Reason.CalmDown : Reason.Order | Reason.CalmDown)) != 0
            || Clock.Time < glanceUntil ? Player : null);

    bool IsWatching => Clock.Time < watchUntil || attention.IsWatching;

    /// <summary>Looks at the player while asking for something.</summary>
    public void BeginOrderPresentation() => Set(Reason.Order, true);

    /// <summary>No longer looks at the player for a wish.</summary>
    public void EndOrderPresentation() => Set(Reason.Order, false);

    /// <summary>Looks at the player while being calmed down.</summary>
    public void BeginCalmDownHeadAim()
    {
        if (!Set(Reason.CalmDown, true)) Trace($"'{Object.Name}' already active — skip Begin");
    }

    /// <summary>No longer looks at the player for comfort.</summary>
    public void EndCalmDownHeadAim()
    {
        if (!Set(Reason.CalmDown, false)) Trace($"'{Object.Name}' End called but not active — skip");
    }

    /// <summary>Called by the clip as the passenger turns to whoever is calming them.</summary>
    public void CalmDownHeadAimBegin()
    {
        bool isPanicking = Object.Require<NpcPassenger>().Emergency.IsPanicking;
        var effect = isPanicking ? "— enabling head aim" : "ignored — IsPanicking=false";
        Trace($"Begin event on '{Object.Name}' {effect}");
        if (isPanicking) BeginCalmDownHeadAim();
    }

    /// <summary>Called by the clip as they turn away.</summary>
    public void CalmDownHeadAimEnd()
    {
        Trace($"End event on '{Object.Name}' (calmDownHeadAimActive={reasons.HasFlag(Reason.CalmDown)})");
        EndCalmDownHeadAim();
    }

    /// <summary>Looks at a thing, rather than at the player.</summary>
    public void BeginLookAt(SceneObject? target)
    {
        if (target is null) return;
        thing = target;
        Set(Reason.LookAtWorld, true);
    }

    /// <summary>No longer looks at the thing.</summary>
    public void EndLookAt()
    {
        thing = null;
        Set(Reason.LookAtWorld, false);
    }

    /// <summary>Looks at the player for that long at least, as somebody does who is spoken to.</summary>
    public void Glance(float seconds) => glanceUntil = Math.Max(glanceUntil, Clock.Time + seconds);

    /// <summary>Watches what the player hands to somebody else, for that long, unless it is behind the seat.</summary>
    public void Watch(float seconds) => watchUntil = Clock.Time + seconds;

    /// <summary>Ends a glance after so many seconds.</summary>
    public void LookAwayIn(float seconds) => glanceUntil = Clock.Time + seconds;

    /// <summary>Ends all reasons.</summary>
    public void CloseHeadAimIfActive() => (reasons, thing, glanceUntil, watchUntil) = (Reason.None, null, 0, 0);

    protected override void OnCreate()
    {
        (figure, attention, walker) =
            (Object.Require<Figure>(), Object.Require<PassengerAttention>(), Object.Require<Walker>());
        leisure = new(Object, attention);
    }

    protected override void OnDisable() => figure.LookWeight = 0;

    protected override void Step()
    {
        var target = Target;
        var focus = target ?? leisure.Interest(Player, Company.IfAlive(), IsWatching);
        float farthest = HasReason ? headAimMaxAngle : LookAtLeisure.OverShoulder;
        if (walker.IsSqueezing || (target is not null && AngleTo(target.Position) > farthest)) focus = null;

        Shoulders = focus is not null && focus == Player ? leisure.ShouldersTo(focus) : null;
        figure.EyesOn = focus?.Position;
        if (focus != lastFocus) (lastFocus, turnsUntil) = (focus, Clock.Time + TurnSeconds);
        if (focus is not null) Follow(focus.Position);
        float share = focus is null ? 0 : target is null && focus != Player ? LookAtLeisure.HeadShare : 1;
        float haste = headAimTweenDuration > 0 ? Clock.Delta / headAimTweenDuration : 1;
        if (target is null && focus is not null) haste *= LeisureHaste;
        figure.LookWeight = Maths.MoveTowards(figure.LookWeight, share, haste);
    }

    /// <summary>Turns the head on towards a place.</summary>
    void Follow(Vector3 place)
    {
        float smoothing = headAimFollowSmoothing;
        if (Clock.Time < turnsUntil) smoothing = MathF.Min(TurnSmoothing, smoothing);
        bool isAtOnce = smoothing == 0 || figure.LookWeight == 0;
        figure.LookPoint = Vector3.Lerp(figure.LookPoint, place, isAtOnce ? 1 : Maths.Approach(smoothing, Clock.Delta));
    }

    float AngleTo(Vector3 place) => Maths.Angle(Object.Forward, (place - Object.Position).Flat());

    static void Trace(string line) => Log.Debug($"[CalmDownHeadAim] {line}");

    /// <summary>False when the reason already was as it should be.</summary>
    bool Set(Reason reason, bool holds)
    {
        if (reasons.HasFlag(reason) == holds) return false;
        reasons ^= reason;
        var (change, weight) = ($"({reason}) '{Object.Name}'", $"weight={Object.Require<Figure>().LookWeight:F2}");
        if (holds) Trace($"Enable {change} — playerTarget={Player?.Name ?? "NULL"}, {weight}→1");
        else if (reasons == Reason.None) Trace($"Disable {change} — {weight}→0");
        else
            Trace($"Disable {change} skipped — orderActive={IsOrderActive}, "
                + $"calmDownHeadAimActive={reasons.HasFlag(Reason.CalmDown)}, "
                + $"lookAtWorldActive={reasons.HasFlag(Reason.LookAtWorld)}");
        return true;
    }
}
