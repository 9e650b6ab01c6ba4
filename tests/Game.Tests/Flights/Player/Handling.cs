using Engine.Bodies;
using Sunmerra.Cabin;

namespace Tests.Flights;

/// <summary>
/// How the test player deals with a thing. This class is the plain way: go to what is marked and press the key of the
/// prompt. Subclasses are found by their type; of those that cover a thing, the most derived one is asked.
/// </summary>
class Handling
{
    public TestPlayer Player { get; set; } = null!;

    /// <summary>From how far along the aisle, in metres, it is seen between the backrests.</summary>
    public virtual float ViewAlongTheAisle => 0.35f;

    /// <summary>From how far along the aisle, in metres, it is used.</summary>
    public virtual float ReachAlongTheAisle => 1.16f;

    /// <summary>Whether somebody is in the way of it, from where the player stands.</summary>
    public virtual bool IsHidden(BaseObject thing) => false;

    /// <summary>Metres that it seems away: the least comes first.</summary>
    public virtual float WayTo(BaseObject thing) => Body.DistanceTo(thing);

    /// <summary>Whether it may move off, and no other of its kind will do in its place.</summary>
    public virtual bool IsSomebody => false;

    /// <summary>Whether it is used as soon as the crosshair comes near enough.</summary>
    public virtual bool IsTakenAtAGlance => false;

    protected static Interactor Hands => Interactor.Instance;

    public virtual bool Covers(BaseObject thing) => true;

    public virtual bool CallsForAttention(BaseObject thing) =>
        thing.IsMarked && thing != Hands.GetHeldObject()
        && !(Hands.Pushing is { } trolley && thing.Object.IsInside(trolley.Object));

    /// <summary>What to go to for its sake: the thing itself, or what has to be fetched first.</summary>
    public virtual BaseObject? FirstStop(BaseObject thing) => thing;

    public virtual Vector3 AimPoint(BaseObject thing) =>
        thing.Object.GetInChildren<Shape>()?.Bounds.Center ?? thing.Object.Position;

    /// <summary>Whether getting there is all that it takes.</summary>
    public virtual bool IsWalkedInto(BaseObject thing) => false;

    /// <summary>Whether it can be used without another step.</summary>
    public virtual bool IsAtHand(BaseObject thing) => false;

    /// <summary>Called when the crosshair rests on it and a prompt shows.</summary>
    public virtual void Use(BaseObject thing) => Player.ObeyThePrompt(moment: TestPlayer.Task);
}
