using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>
/// The button that gives, puts down and parks; kept down, it applies a tool such as the extinguisher.
/// </summary>
public sealed class ReleaseButton : LocalSingleton<ReleaseButton>
{
    /// <summary>What is seen of it.</summary>
    [Authored] ActionPrompt prompt = null!;

    /// <summary>What counts the seconds while it is kept down.</summary>
    [Authored] HoldProgressBehavior holdProgressBehavior = null!;

    /// <summary>What shows only while it works by being kept down.</summary>
    [Authored] SceneObject holdRing = null!, holdWord = null!;

    /// <summary>Its size while it works by being kept down.</summary>
    [Authored(Min = 1)] float holdModeScaleMultiplier = 1.25f;

    /// <summary>Metres from which a look still tells for whom or where an item is meant.</summary>
    const float Calling = 8;

    ReleaseAreaGrid? manualArea;
    Offer offer;
    LastOffer<Offer> lastOffer = null!;

    enum Mode { Hidden, Click, HoldToUse, HoldToInteract }

    /// <summary>Whether it applies a tool by being kept down.</summary>
    public bool RequiresHold => offer.Mode == Mode.HoldToUse;

    public HoldProgressBehavior HoldProgressBehavior => holdProgressBehavior;

    static Interactor Hands => Interactor.Instance;

    /// <summary>Names the area into which a press parks what is pushed, wherever the player looks.</summary>
    public void SetManualReleaseArea(ReleaseAreaGrid area) => manualArea = area;

    /// <summary>Forgets that area, if it is this one.</summary>
    public void ClearManualReleaseArea(ReleaseAreaGrid area)
    {
        if (area == manualArea) manualArea = null;
    }

    /// <summary>Does what a click or a tap of its key does.</summary>
    public void OnPressed()
    {
        if (offer.Mode != Mode.Click) return;
        if (Hands.IsPushing && manualArea is { } area)
        {
            manualArea = null;
            Hands.ForceEndHold(area);
        }
        else
        {
            Hands.EndHold();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        lastOffer = new(FindOffer, found => found.Mode != Mode.Hidden);
        prompt.Button.Clicked.Add(OnPressed);
        prompt.Button.Pressed += _ => holdProgressBehavior.Press();
        prompt.Button.Released += _ => holdProgressBehavior.Lift();
        holdProgressBehavior.OnHoldStarted += OnHoldStarted;
        holdProgressBehavior.OnHoldEnded += () => OnHoldEnded(completed: false);
        holdProgressBehavior.OnHoldComplete += OnHoldComplete;
        holdProgressBehavior.OnProgressChanged +=
            progress => (offer.Subject as ReleaseAreaGrid)?.OnUseProgress(progress);
        Present(default);
    }

    protected override void OnEnable() => EventManager.Subscribe<TaskComplete>(ended =>
    {
        if (!ended.IsSkipped && RequiresHold) Present(default);
    }, WhileEnabled);

    protected override void Step()
    {
        if (lastOffer.Find(prompt.Key) is var now && now != offer) Present(now);
        if (prompt.TakeKeyPress())
        {
            holdProgressBehavior.Press();
            OnPressed();
        }
        else if (!prompt.IsShown && Hands.GetHeldObject() is { } held && Input.WasPressed(prompt.Key))
        {
            SayWhereItBelongs(held);
        }
        if (prompt.WasKeyReleased) holdProgressBehavior.Lift();
    }

    Offer FindOffer()
    {
        var target = Hands.Current;
        var area = target as ReleaseAreaGrid
            ?? (Hands.IsHolding ? InteractionAvailability.ResolveProxyServingArea(target) : null)
            ?? (Hands.IsPushing ? manualArea : null);
        bool isReleasable = area is { IsWaiting: true } && Hands.CanReleaseInto(area);
        if (isReleasable && area!.UseWithoutReleasing) return new(Mode.HoldToUse, area, target);

        // A use that has begun outlasts a wandering crosshair.
        bool isUnderWay = holdProgressBehavior.IsHolding || holdProgressBehavior.HasPartialProgress;
        if (RequiresHold && isUnderWay && offer.Subject.IsAlive()) return offer;

        if (isReleasable) return new(Mode.Click, area, target);
        return !Hands.IsBusy && InteractionAvailability.RequiresHoldProgressToBegin(target)
            ? new(Mode.HoldToInteract, target, target)
            : default;
    }

    void Present(Offer next)
    {
        // What was reached at one place must not count at another.
        if (next.Subject != offer.Subject) holdProgressBehavior.ResetProgress();
        offer = next;

        bool isKeptDown = offer.Mode is Mode.HoldToUse or Mode.HoldToInteract;
        holdProgressBehavior.Enabled = isKeptDown;
        holdRing.SetActive(isKeptDown);
        holdWord.SetActive(isKeptDown);
        prompt.Object.LocalScale = new(isKeptDown ? holdModeScaleMultiplier : 1);
        prompt.Show(offer.Mode != Mode.Hidden);
        if (offer.Subject is not { } subject) return;

        string words = isKeptDown ? subject.GetInteractionText() : InteractionText.Get(WordFor(offer.Target));
        prompt.Describe(words, BaseObject.ResolveInteractionHoldIcon(offer.Target ?? subject));
    }

    static void SayWhereItBelongs(HoldableObject held)
    {
        if (InputLocks.IsLocked(Controls.Hands) || !World.All<ReleaseAreaGrid>().Any(IsWaitingForIt)) return;
        bool wantsAnother = Hands.Current is IServingProxy && Hands.Current.GetHint() is not null;
        var meant = InteractionAvailability.ResolveEffectiveTarget(Hands.TargetWithin(Calling));
        bool isTooFar = meant is ReleaseAreaGrid area && IsWaitingForIt(area);
        string words = wantsAnother ? "Somebody else asked for this" : isTooFar ? "Come a little closer" : held.PlaceHint;
        ToastManager.Show(words, Sprite.Named("location-dot"));

        static bool IsWaitingForIt(ReleaseAreaGrid area) => area.IsWaiting && Hands.CanReleaseInto(area);
    }

    static EInteractionText WordFor(BaseObject? target) =>
        target is IServingProxy && Hands.IsHolding ? EInteractionText.Give : EInteractionText.Release;

    void OnHoldStarted()
    {
        if (RequiresHold) EventManager.Trigger(Consts.EventNames.ExtinguishingStarted);
        else (offer.Subject as IHoldToInteract)?.OnHoldToInteractStarted();
    }

    void OnHoldEnded(bool completed)
    {
        if (RequiresHold) EventManager.Trigger(Consts.EventNames.ExtinguishingStopped);
        else (offer.Subject as IHoldToInteract)?.OnHoldToInteractEnded(completed);
    }

    void OnHoldComplete()
    {
        OnHoldEnded(completed: true);
        if (!RequiresHold) Hands.BeginHold();
        else if (offer.Subject is { } area) Hands.ForceEndHold(area);
    }

    /// <summary>What a press would do, to what, and what the crosshair rests on meanwhile.</summary>
    readonly record struct Offer(Mode Mode, BaseObject? Subject, BaseObject? Target);
}
