using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>The speech bubble over a head: one picture of what is wanted.</summary>
public sealed class NpcBubbleController : Component
{
    const float PopSeconds = 0.3f;

    /// <summary>
    /// The share of its size that a bubble has while what is held out is for somebody else, and the seconds to get there.
    /// </summary>
    const float SmallShare = 0.5f, ShrinkSeconds = 0.2f;

    /// <summary>Metres from which it has its authored size, and the least share of that nearer by.</summary>
    const float FullSizeDistance = 2, LeastShare = 0.55f;

    /// <summary>
    /// The most of its authored size for each metre ahead of the eyes: beside them, it would fill the picture's corner.
    /// </summary>
    const float LargestInPicture = 0.85f;

    /// <summary>All of the bubble.</summary>
    [Child] SceneObject bubble = null!;

    /// <summary>The picture; it fills its box in its larger dimension.</summary>
    [Child] Image orderIcon = null!;

    /// <summary>An offer that somebody else puts on the bubble; pilots make none.</summary>
    [Authored] SceneObject? noAdInvokerButton;

    [Child("Bubble")] FloatingSign sign = null!;

    float pop = 1, share = 1;

    /// <summary>Whether the bubble is there.</summary>
    public bool IsShown => bubble.IsActiveSelf;

    /// <summary>Whether it is there, and no partition between it and the player.</summary>
    public bool IsInSight => IsShown && !sign.IsWithheld;

    /// <summary>What it shows.</summary>
    public Sprite? Icon => orderIcon.Sprite;

    public bool HasNoAdOfferButton => noAdInvokerButton is not null;

    bool IsOffering => noAdInvokerButton is { IsActiveSelf: true };

    /// <summary>While a hand is out for what the player brings, only those who want it have large bubbles.</summary>
    bool IsSmall => Object.Get<ReachingOut>() is { IsExpecting: false } && ReachingOut.IsAnyWaiting;

    /// <summary>Shows an order: the given picture, or else the supply that was bought or its own icon.</summary>
    public void ShowBubble(OrderType order, Sprite? sprite = null) =>
        Show(sprite ?? ServeTierMap.PictureOf(order, IconVariant.Colored));

    /// <summary>Shows a picture; without one, nothing.</summary>
    public void ShowIconBubble(Sprite? sprite)
    {
        if (sprite is null) HideAllBubbles();
        else Show(sprite);
    }

    /// <inheritdoc cref="ShowIconBubble"/>
    public void ShowDutyFreeBubble(Sprite? product) => ShowIconBubble(product);

    /// <summary>Shows what is lost, or only that something is.</summary>
    public void ShowLostItemBubble(Sprite? item) => Show(item ?? Colored(GameIconId.LostItem));

    /// <summary>Shows that the passenger feels sick.</summary>
    public void ShowVomitBubble() => Show(Colored(GameIconId.Vomit));

    /// <summary>Shows the offer until it is withdrawn or something is asked for.</summary>
    public void ShowNoAdOfferButton() => SetOffering(true);

    public void HideNoAdOfferButton() => SetOffering(false);

    /// <summary>Takes the picture away, and leaves an offer standing.</summary>
    public void HideOrderIconLayer()
    {
        orderIcon.Sprite = null;
        SetShown(IsOffering);
    }

    /// <summary>Hides it, whatever it shows.</summary>
    public void HideAllBubbles()
    {
        noAdInvokerButton?.SetActive(false);
        HideOrderIconLayer();
    }

    protected override void OnCreate() => HideAllBubbles();

    protected override void LateStep()
    {
        if (!IsShown) return;
        var figure = Object.Require<Figure>();
        var head = figure.PlaceOf(Bone.Head);
        var camera = Camera.Main?.Object;
        var eyes = camera?.Position ?? head;
        bubble.Position = figure.OverHead;
        // An offer is clicked with the crosshair, and is in the way where there is none: in films and in the briefing.
        Withhold(Partitions.LieBetween(eyes, head) || IsOffering && InputLocks.IsLocked(Controls.Eyes));
        var distance = Vector3.Distance(eyes, bubble.Position);
        var size = Math.Clamp(MathF.Sqrt(distance / FullSizeDistance), LeastShare, 1);
        if (camera is not null) size = Math.Clamp(camera.ToLocal(bubble.Position).Z * LargestInPicture, 0.1f, size);
        // Over whoever the crosshair is on, it can't seem to be about anybody else.
        bool isAimedAt = (Interactor.InstanceIfExists?.Current as NPCInteractable)?.Passenger?.Object == Object;
        bool isUrgent = Object.Get<NPCInteractable>() is { IsUrgent: true };
        var wanted = !isAimedAt && !isUrgent && KeptInSight.IsFaceHidden(figure) ? 0 : IsSmall ? SmallShare : 1;
        share = Maths.MoveTowards(share, wanted, Clock.Delta / ShrinkSeconds);
        bubble.LocalScale = new Vector3(size * pop * share);
    }

    void Withhold(bool isWithheld)
    {
        if (isWithheld == sign.IsWithheld) return;
        sign.IsWithheld = isWithheld;
        Object.Get<NpcPassenger>()?.Interactable.ChooseSign();
    }

    static Sprite? Colored(GameIconId id) => IconLibrarySo.Get(id, IconVariant.Colored);

    void Show(Sprite? sprite)
    {
        noAdInvokerButton?.SetActive(false);
        orderIcon.Sprite = sprite;
        orderIcon.SetClass("bubble-glyph", sprite is { Texture: null });
        SetShown(true);
    }

    void SetOffering(bool offers)
    {
        noAdInvokerButton?.SetActive(offers);
        SetShown(IsOffering || Icon is not null);
    }

    void SetShown(bool shown)
    {
        if (shown == IsShown) return;
        bubble.SetActive(shown);
        if (!shown) return;
        if (Icon is not null) CallChime.Ring();
        Tween.KillAll(this);
        pop = 0.2f;
        Tween.Value(this, pop, 1, PopSeconds, value => pop = value).Eased(Ease.OutBack);
    }

    // Nothing here calls what follows.

    /// <summary>Shows that the passenger is hurt.</summary>
    public void ShowFirstAidBubble() => Show(Colored(GameIconId.FirstAid));

    /// <summary>Shows that the passenger wants a painkiller.</summary>
    public void ShowPainkillerBubble() => ShowBubble(OrderType.Painkiller);
}
