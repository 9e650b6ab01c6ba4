using System.Collections.Frozen;
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets guests look up at the player who comes near, one at a time, and then go on with what they were doing. Whoever
/// she looks at looks back. One look in four is a broad smile.
/// </summary>
public sealed class PassengerAttention : Component
{
    const string Friendly = "friendly", Expectant = "hopeful", Smiling = "delighted", Pleased = "content";

    /// <summary>Degrees from the middle of the player's sight within which somebody feels looked at.</summary>
    const float LookedAt = 6;

    /// <summary>Seconds after which they look back, and in which they do so only once.</summary>
    const float Notice = 0.6f, Enough = 8;

    /// <summary>Seconds for which somebody watches what is done beside them, and from one time to the next.</summary>
    const float WatchSeconds = 4, WatchEvery = 10;

    /// <summary>
    /// What they do in these states they don't interrupt: a nap, or a hand at the face or at the window.
    /// </summary>
    static readonly FrozenSet<StateId> Absent = ["Think", "Yawn", "LookOut", "AtPane", "Doze"];

    /// <summary>Metres, along the floor, within which the player is noticed.</summary>
    [Authored(Min = 0)] float distance = 2.2f;

    /// <summary>Metres within which nobody naps or looks out of the window once she stands there.</summary>
    [Authored(Min = 0)] float beside = 1.6f;

    /// <summary>The share of the looks that are a broad smile; as many again are hopeful.</summary>
    [Authored(Min = 0, Max = 1)] float share = 0.25f;

    /// <summary>The shortest and the longest look, in seconds.</summary>
    [Authored] Vector2 seconds = new(1.2f, 2.4f);

    /// <summary>The same for the time until somebody else looks up.</summary>
    [Authored] Vector2 pause = new(1.5f, 4);

    /// <summary>The same for the time until the same passenger does.</summary>
    [Authored] Vector2 rest = new(15, 35);

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] Figure figure = null!;

    /// <summary>Whether no task decides the pose: asked many times a frame, and worked out once.</summary>
    bool isFree;

    float smilesUntil, nextLook, unseenAt, watchOffset;
    float comesAt = float.PositiveInfinity, lookedBackAt = float.NegativeInfinity;

    /// <summary>Whether nothing troubles the passenger, who may be eating, or asking for something.</summary>
    public bool IsCalm => isFree && !passenger.IsSleeping
        && !passenger.HasBehavior(NpcBehavior.Turbulence) && !passenger.HasBehavior(NpcBehavior.Nervous)
        && figure.PassingExpression is null or Friendly or Expectant or Smiling or Pleased;

    /// <summary>How near the player is: from 0, where she isn't noticed, to 1 beside them.</summary>
    public float Nearness { get; private set; }

    /// <summary>Whether the player stands beside them, and has for long enough to be noticed.</summary>
    public bool IsWithCrew => Clock.Time > comesAt + Notice;

    /// <summary>Whether they watch what she does there: now and then, so that not all of a row do at once.</summary>
    public bool IsWatching => IsWithCrew && (Clock.Time + watchOffset) % WatchEvery < WatchSeconds;

    /// <summary>Whether they nap, or have a hand at the face or at the window.</summary>
    public bool IsAbsent => Absent.Contains(passenger.Anim.Heading);

    /// <summary>The passenger's own chance, kept apart from the one that the rules draw on.</summary>
    internal Random Whim { get; } = new(Chance.Range(0, int.MaxValue));

    bool HasTrouble => !isFree || passenger.HasBehavior(NpcBehavior.Turbulence);

    /// <summary>Whoever watches an emergency, or is cross with the player, keeps that face.</summary>
    bool IsAtEase => IsCalm && !passenger.IsInTask && figure.PassingExpression is null or Friendly or Expectant;

    bool IsOccupied => !isFree || passenger.HeadAim.IsAiming || IsAbsent;

    /// <summary>Watches, with a friendly face, what the player gives to somebody else.</summary>
    public void LookOn()
    {
        if (!IsCalm || passenger.HeadAim.IsAiming || IsAbsent) return;
        float length = Whim.Between(seconds);
        passenger.HeadAim.Watch(length);
        if (IsAtEase) Smile(Friendly, length);
    }

    protected override void OnCreate()
    {
        string[] manners = [.. Object.Require<Animator>().Table.Clips.Manners.Keys];
        figure.Manner = manners[Whim.Next(manners.Length)];
        watchOffset = Whim.NextSingle() * WatchEvery;
    }

    protected override void Step()
    {
        // Whoever is going to make a call later on is free until then.
        var owner = passenger.PoseOwner;
        isFree = owner == PassengerPoseOwner.None
            || (owner == PassengerPoseOwner.Phone && !passenger.Phone.IsOnPhoneTask);
        if (Clock.Time < smilesUntil && HasTrouble) StopSmiling();
        if (ObjectManager.InstanceIfExists?.FirstPersonController is not { } player) return;
        bool wasNear = Nearness > 0;
        Nearness = Maths.InverseLerp(distance, beside, Ground.Distance(player.Object.Position, Object.Position));
        comesAt = Nearness == 1 ? MathF.Min(comesAt, Clock.Time) : float.PositiveInfinity;
        passenger.Anim.SetWithCrew(IsWithCrew);
        if (Nearness == 0) return;
        if (!wasNear) nextLook = MathF.Max(nextLook, Clock.Time + Whim.Between(new(0, pause.X)));
        if (IsLookedAt()) LookBack();
        else if (Clock.Time >= nextLook && Clock.Time >= World.Local<Turn>().FreeAt) LookUp();
    }

    void Smile(string expression, float length)
    {
        smilesUntil = Clock.Time + length;
        figure.Show(expression, length);
    }

    /// <summary>For somebody who has become sick or afraid.</summary>
    void StopSmiling()
    {
        smilesUntil = 0;
        if (figure.PassingExpression is Friendly or Expectant or Smiling) figure.Show(Friendly, 0);
    }

    bool IsLookedAt()
    {
        if (Camera.Main is { Object: var eyes }
            && Maths.Angle(eyes.Forward, figure.PlaceOf(Bone.Head) - eyes.Position) < LookedAt)
            return Clock.Time > unseenAt + Notice;
        unseenAt = Clock.Time;
        return false;
    }

    void LookBack()
    {
        if (Clock.Time < lookedBackAt + Enough || IsOccupied) return;
        lookedBackAt = Clock.Time;
        Greet();
    }

    void LookUp()
    {
        if (IsOccupied || passenger.HeadAim.Company is not null) nextLook = Clock.Time + pause.X;
        else Greet();
    }

    void Greet()
    {
        float length = Whim.Between(seconds);
        nextLook = Clock.Time + length + Whim.Between(rest);
        passenger.HeadAim.Glance(length);
        World.Local<Turn>().FreeAt = Clock.Time + length + Whim.Between(pause);
        if (!IsAtEase) return;
        float mood = Whim.NextSingle();
        Smile(mood < share ? Smiling : mood < 2 * share ? Expectant : Friendly, length);
    }

    sealed class Turn
    {
        /// <summary>When the next passenger may look up.</summary>
        public float FreeAt { get; set; }
    }
}
