using Engine.Bodies;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>What the player aims at and does: picks the target every frame, and is the one way to act on it.</summary>
[Order(-50)]
public sealed class Interactor : LocalSingleton<Interactor>
{
    const int MaxHeldItems = 2;

    /// <summary>
    /// Degrees a second from which on the crosshair only passes over things, and seconds after which one is meant all
    /// the same. Until then it is not outlined.
    /// </summary>
    const float Passing = 40, LongLook = 0.25f;

    /// <summary>The player's eyes.</summary>
    [Authored] Camera targetCamera = null!;

    /// <summary>The player's body.</summary>
    [Authored] FirstPersonController player = null!;

    /// <summary>The canvas of the crosshair, which lies in the middle of the window.</summary>
    [Authored] SceneObject? crosshairCanvas;

    /// <summary>Metres of reach.</summary>
    [Authored(Min = 0)] float maxDistance = 3;

    /// <summary>Further metres of reach for clicks.</summary>
    [Authored(Min = 0)] float tapDistanceBonus;

    /// <summary>How a target is found.</summary>
    [Authored] TargetPicker picker = new();

    /// <summary>How carts are taken by walking up to them.</summary>
    [Authored] AutoPush autoPush = new();

    /// <summary>What counts as a click.</summary>
    [Authored] TapDetector taps = new();

    readonly InteractionStrategyHandler handler = new();
    InteractionContext context = null!;
    BaseObject? current;
    bool isOutlined;
    float targetSince;
    Vector3 sight;

    /// <summary>Raised with the new target, and with the present one when pushing starts or ends.</summary>
    public event Action<BaseObject?>? OnTargetChanged;

    /// <summary>Raised with whether something is held or pushed, after each taking and letting go.</summary>
    public event Action<bool>? OnHoldingChanged;

    /// <summary>Raised with a line of sight before a target is sought on it, for whoever masks others from it.</summary>
    public event Action<Ray>? OnAiming;

    /// <summary>Raised when the player acts, before anything is done to the target.</summary>
    public event Action? OnActing;

    /// <summary>Carries held items before the eyes.</summary>
    [Authored] public SceneObject HandsAnchor { get; private set; } = null!;

    /// <summary>Carries the items that do not tilt with the view.</summary>
    [Authored] public SceneObject HandsAnchorStable { get; private set; } = null!;

    /// <summary>The target.</summary>
    public BaseObject? Current => current.IsAlive() ? current : null;

    /// <summary>What is being pushed.</summary>
    public PushableObject? Pushing => handler.Push.GetLivePushed();

    public bool IsHolding => GetHeldItemCount() > 0;

    public bool IsPushing => Pushing is not null;

    /// <summary>Whether something is held or pushed.</summary>
    public bool IsBusy => IsHolding || IsPushing;

    /// <summary>Whether clicks act on objects.</summary>
    public bool IsClickToObjectEnabled { get; private set; } = true;

    /// <summary>Whether the target may be taken, pushed, collected or used now.</summary>
    public bool CanBeginHold =>
        InteractionAvailability.CanBeginHold(Current, IsHolding, IsPushing, GetHeldItemCount(), MaxHeldItems);

    /// <summary>The drop point behind the target, while it offers an ad or gems and the hands may accept.</summary>
    public BaseObject? OfferingTarget =>
        !IsHolding && InteractionAvailability.OffersAdPath(Current)
        && InteractionAvailability.ResolveEffectiveTarget(Current) is var point
        && (!IsPushing || AdSkipBucketResolver.AllowsAdSkipUiWhilePushing(point))
            ? point
            : null;

    public int GetHeldItemCount() => handler.Hold.HeldItems.Count;

    public int GetMaxHeldItems() => context.MaxHeldItems;

    /// <summary>The item that was taken last.</summary>
    public HoldableObject? GetHeldObject() => handler.Hold.HeldItems is [.., var latest] ? latest : null;

    public void SetClickToObjectEnabled(bool enabled) => IsClickToObjectEnabled = enabled;

    public void SetCrosshairCanvasEnabled(bool enabled) => crosshairCanvas?.SetActive(enabled);

    /// <summary>Makes something the target until the next frame picks anew.</summary>
    public void SetTarget(BaseObject? target)
    {
        if (target == current) return;
        if (current.IsAlive()) current.SetHighlighted(false);
        (current, isOutlined, targetSince) = (target, false, Clock.UnscaledTime);
        OnTargetChanged?.Invoke(target);
    }

    /// <summary>Takes, pushes, collects or uses the target.</summary>
    public void BeginHold()
    {
        OnActing?.Invoke();
        if (Current is not { } target) return;
        if (autoPush.IsBlocked(target)) autoPush.Block(null);
        handler.HandlePrimaryAction(target, context);
    }

    /// <summary>Gives, puts down or lets go at the target.</summary>
    public void EndHold()
    {
        if (Current is { } target && !TryServe(target)) ForceEndHold(target);
    }

    /// <summary>Puts down or lets go at an object, whatever the target is.</summary>
    public void ForceEndHold(BaseObject target) => handler.HandleSecondaryAction(target, context);

    /// <summary>Keeps a cart from being taken by itself, until the player has been away from it or acts on it.</summary>
    public void LetStand(SceneObject cart) => autoPush.Block(cart.Get<PushableObject>());

    /// <summary>Takes an item out of the hands, with or without running its release. The caller places it.</summary>
    public void ForceClear(BaseObject target, bool triggerRelease)
    {
        if (IsHolding) handler.HandleForceClear(target, context, triggerRelease);
    }

    /// <summary>Puts an item straight into the hands, unless they are full.</summary>
    public bool TryHoldDirectly(HoldableObject item) =>
        GetHeldItemCount() < MaxHeldItems && handler.Hold.TryHoldDirect(item, context);

    /// <summary>Puts the player behind a cart and lets them take hold of it.</summary>
    public void PushDirectly(PushableObject cart)
    {
        player.TeleportTo(cart.PlaceToPush with { Y = player.Object.Position.Y }, cart.PushFacing);
        handler.HandlePrimaryAction(cart, context);
    }

    /// <summary>What would be the target if the player's arms were so many metres long.</summary>
    public BaseObject? TargetWithin(float reach) =>
        TargetOn(new(targetCamera.Object.Position, targetCamera.Object.Forward), reach, isTap: false);

    /// <summary>Whether an area takes something that is held or pushed.</summary>
    public bool CanReleaseInto(ReleaseAreaGrid area) =>
        handler.Hold.IsValidReleaseArea(area) || handler.Push.IsValidReleaseArea(area);

    /// <summary>Whether an area counts as a target: it does while the hands are busy.</summary>
    internal bool Qualifies(ReleaseAreaGrid? area) => area is { Enabled: true } && IsBusy && area.IsInteractable();

    protected override void OnCreate()
    {
        base.OnCreate();
        context = new(HandsAnchor, HandsAnchorStable, targetCamera.Object, MaxHeldItems,
            holding => OnHoldingChanged?.Invoke(holding));
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<SceneLoadedEvent>(loaded => Reset(loaded.SceneType), WhileEnabled);
        PushableObject.OnPushStateChanged(OnPushStateChanged, WhileEnabled);
    }

    protected override void Step()
    {
        handler.Hold.ForgetGone(context);
        bool mayAct = player.IsInputAvailable;
        autoPush.LiftBlockIfFar(player.Object.Position);
        SetTarget(mayAct ? FindTarget() : null);
        OutlineTarget();

        if (Current is PushableObject cart && !IsBusy && !autoPush.IsBlocked(cart) && cart.IsInteractable())
            BeginHold();
        if (taps.Step() is { } point && mayAct && IsClickToObjectEnabled) ClickToObject(point);
    }

    void OutlineTarget()
    {
        float turned = Maths.Angle(sight, targetCamera.Object.Forward);
        sight = targetCamera.Object.Forward;
        if (isOutlined || Current is not { } target) return;
        if (turned > Passing * Clock.UnscaledDelta && Clock.UnscaledTime < targetSince + LongLook) return;
        isOutlined = true;
        handler.Highlight(target);
    }

    BaseObject? FindTarget()
    {
        var aimedAt = TargetWithin(maxDistance);
        return IsBusy ? aimedAt : autoPush.Prefer(aimedAt, player.Object.Position, targetCamera.Object.Position, picker);
    }

    BaseObject? TargetOn(Ray sight, float reach, bool isTap)
    {
        OnAiming?.Invoke(sight);
        return picker.Pick(sight, reach, this, isTap);
    }

    void ClickToObject(Vector2 point)
    {
        var ray = targetCamera.ScreenPointToRay(point);
        var target = TargetOn(ray, maxDistance + tapDistanceBonus, isTap: true)
            ?? (Current is { } aimedAt && Covers(aimedAt, point) ? aimedAt : null);
        if (target is not { IsTouchInteractionEnabled: true }) return;

        if (target is InteractableObject { TapPreference: TapPreference.First } stock) stock.Interact();
        else if (target.IsInteractable() || Qualifies(target.Object.Get<ReleaseAreaGrid>())) InteractWith(target);
    }

    void InteractWith(BaseObject target)
    {
        SetTarget(target);
        if (TryServe(target)) return;

        int held = GetHeldItemCount();
        if (target is ReleaseAreaGrid area)
        {
            if (IsBusy && area.IsWaiting && InteractionAvailability.CanTouchEndHold(area)) EndHold();
        }
        else if (InteractionAvailability.CanTouchBeginHold(target, IsHolding, IsPushing, held, MaxHeldItems))
        {
            BeginHold();
        }
    }

    /// <summary>Lets a person who waits for something receive it in their own way.</summary>
    bool TryServe(BaseObject target)
    {
        if (!IsBusy || InteractionAvailability.ResolveProxyServingArea(target) is not { IsWaiting: true }) return false;
        ((IServingProxy)target).Interact();
        return true;
    }

    /// <summary>Whether a point of the screen lies in the rectangle around an object's shapes.</summary>
    bool Covers(BaseObject target, Vector2 point)
    {
        var rectangle = Bounds.Empty;
        foreach (var shape in target.Object.AllInChildren<Shape>().Where(shape => shape.Enabled))
        {
            for (int corner = 0; corner < 8; corner++)
            {
                var seen = targetCamera.ToScreen(shape.Bounds.Corner(corner));
                if (seen.Z > 0) rectangle = rectangle.With(seen with { Z = 0 });
            }
        }
        return rectangle.Contains(new(point, 0));
    }

    void OnPushStateChanged(PushableObject cart, bool isPushed)
    {
        if (!isPushed && cart == Pushing)
        {
            autoPush.Block(cart);
            handler.Push.ClearPushState(context);
        }
        OnTargetChanged?.Invoke(Current);
    }

    // A film only covers the scene that is being played: what was in the hands is wanted after it.
    void Reset(ESceneType loaded)
    {
        if (loaded is ESceneType.Cutscene_LA or ESceneType.Cutscene_NYC) handler.Push.StopPush(context);
        else handler.Cleanup();
        SetTarget(null);
    }
}
