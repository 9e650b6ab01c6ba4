/*
 * Plays out a special request from its delivery until it is put away: Receive notes the item,
 * Begin picks a routine by its consume style, and PutAway clears everything at the end. Poses and
 * timing go through the shared Consumption, while props are shown and hidden here. Some steps wait
 * for the animation clip, which calls in through NpcServeController when the fingers hold a piece
 * or let go of something worn. IsInUse tells that controller whether ending the request must also
 * end a pose.
 */
using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Item = Sunmerra.Core.SpecialRequestItemType;
using Style = Sunmerra.Core.SpecialRequestConsumeStyle;

namespace Sunmerra.Passengers;

/// <summary>A passenger drinks, eats, swallows or wears something that they asked for specially.</summary>
sealed class SpecialRequestUse(Consumption consumption, float blanketSpreadDuration)
{
    /// <summary>A blanket arrives folded, this much of its size and at this place over the lap.</summary>
    static readonly Vector3 FoldedScale = new(0.8f, 0.2f, 0.4f), FoldedPlace = new(0, 0.6f, 0.1f);

    Item? item;
    /// <summary>
    /// The piece that the clip may show between the fingers; null for snacks without one, so the
    /// clip's calls then do nothing.
    /// </summary>
    Prop? handPiece;
    (Prop InHand, Prop Worn)? toPutOn;
    /// <summary>
    /// Kept so that PutAway can stop a glass that is still due to appear.
    /// </summary>
    Tween? showing;

    /// <summary>Whether there is something to put away that keeps them busy.</summary>
    public bool IsInUse { get; private set; }

    /// <summary>Makes the next thing that is consumed the duty-free whisky.</summary>
    public bool IsWhiskyPending { get; set; }

    PassengerProps Props => consumption.Props;

    SeatObjectBehavior? SeatBack => consumption.Owner.SeatBack;

    /// <summary>
    /// Only records the item and marks the passenger as busy; nothing is shown or played until
    /// Begin.
    /// </summary>
    public void Receive(Item delivered)
    {
        (item, IsInUse) = (delivered, true);
        consumption.Begin();
    }

    public void Begin()
    {
        if (IsWhiskyPending)
        {
            // Cleared at once, so the whisky is served a single time and the next call turns to
            // the delivered item, which this branch leaves untouched.
            IsWhiskyPending = false;
            consumption.Begin();
            Drink(Prop.WhiskeyCup);
        }
        else if (item is { } wanted)
        {
            consumption.Begin();
            Use(wanted);
            if (NpcSoundTypeMapping.TryFromSpecialRequest(wanted, out var line)) consumption.Say(line);
        }
    }

    public void ShowHandPiece(bool isShown)
    {
        if (handPiece is { } piece) Props.Set(piece, isShown);
    }

    public void TakeCup()
    {
        if (item == Item.Coffee) Props.Show(Prop.CoffeeCup);
    }

    /// <summary>Moves the pillow or the headphones from the hand to where they are worn.</summary>
    public void PutOn()
    {
        // Empty unless something is waiting in the hand, so a repeated call from the clip changes
        // nothing.
        if (toPutOn is not var (inHand, worn)) return;
        Props.Hide(inHand);
        Props.Show(worn);
        toPutOn = null;
    }

    public void PutAway()
    {
        // Has to go before the props are hidden, or a pending glass would show up in a hand that
        // was just emptied.
        showing?.Kill();
        (item, handPiece, toPutOn, IsInUse) = (null, null, null, false);
        Props.Hide(Prop.Beer, Prop.Wine, Prop.CoffeeCup, Prop.WhiskeyCup, Prop.Painkiller, Prop.Nuts, Prop.Chocolate,
            Prop.Popcorn, Prop.NutsHandPiece, Prop.PopcornHandPiece, Prop.PillowInHand, Prop.Pillow,
            Prop.HeadphonesInHand, Prop.Headphones, Prop.Blanket);
        if (SeatBack is { IsServeReclined: true } reclined) reclined.ResetReclineForServe();
    }

    void Use(Item wanted)
    {
        switch (wanted.GetConsumeStyle())
        {
            case Style.Drink: Drink(GlassOf(wanted)); break;
            case Style.Eat: Eat(wanted); break;
            case Style.Medicine: TakeMedicine(); break;
            case Style.PlaceItem: Place(wanted); break;
        }
    }

    static Prop GlassOf(Item drink) =>
        drink switch { Item.Beer => Prop.Beer, Item.Wine => Prop.Wine, _ => Prop.CoffeeCup };

    void Eat(Item snack)
    {
        if (snack == Item.Nuts) Snack(Prop.Nuts, Prop.NutsHandPiece);
        else if (snack == Item.Popcorn) Snack(Prop.Popcorn, Prop.PopcornHandPiece);
        else Snack(Prop.Chocolate, piece: null);
    }

    void Place(Item comfort)
    {
        switch (comfort)
        {
            case Item.Headphones:
                TakeToPutOn(Prop.HeadphonesInHand, Prop.Headphones);
                consumption.Anim.PlayHeadphone();
                consumption.GoOnWith(PassengerStates.Headphone);
                break;
            case Item.Pillow:
                TakeToPutOn(Prop.PillowInHand, Prop.Pillow);
                consumption.Anim.PlayPillow();
                consumption.GoOnWith(PassengerStates.Pillow);
                SeatBack?.ReclineForServe();
                break;
            default:
                SpreadBlanket();
                break;
        }
    }

    /// <summary>The glass shows a frame later, when the one that the player brought has gone.</summary>
    void Drink(Prop glass)
    {
        // Whisky gets here without passing through Receive, so the mark is set here for
        // EndSpecialRequests to see.
        IsInUse = true;
        consumption.Anim.PlayDrink(withGrab: false);
        consumption.GoOnWith(PassengerStates.Drink);
        showing = consumption.After(float.Epsilon, () => Take(glass)).Unscaled();
    }

    void Snack(Prop snack, Prop? piece)
    {
        if (piece is null) consumption.Anim.PlayEatingFromHand();
        else consumption.Anim.PlayEatingFromBowl();
        consumption.GoOnWith(piece is null ? PassengerStates.EatingFromHand : PassengerStates.EatingFromBowl);
        Props.Hide(Prop.NutsHandPiece, Prop.PopcornHandPiece);
        Take(snack);
        handPiece = piece;
    }

    void Take(Prop prop)
    {
        var taken = Props.Show(prop);
        PlayerHands.InstanceIfExists?.LetTake(taken);
    }

    void TakeMedicine()
    {
        consumption.Anim.PlayDrink(withGrab: false);
        Take(Prop.Painkiller);
        // The pill counts as in use until the drinking pose is over; only then are the prop and
        // the item cleared.
        consumption.ReturnFrom(PassengerStates.Drink, () =>
        {
            Props.Hide(Prop.Painkiller);
            (item, IsInUse) = (null, false);
        });
    }

    void TakeToPutOn(Prop inHand, Prop worn)
    {
        // Puts on whatever still waits in the hand, as there is one slot for it: with a pillow
        // pending, taking headphones first moves the pillow to where it is worn.
        PutOn();
        Props.Hide(worn);
        Take(inHand);
        toPutOn = (inHand, worn);
    }

    void SpreadBlanket()
    {
        var blanket = Props.Show(Prop.Blanket);
        // Read before the folded pose overwrites them, as they are the goals of both tweens. With
        // a figure Size of 1.1, a Z scale of 1 unfolds to 1.1.
        var (place, scale) = (blanket.LocalPosition, blanket.LocalScale);
        scale.Z *= consumption.Owner.Object.Require<Figure>().Size; // Long thighs need a long blanket.
        (blanket.LocalPosition, blanket.LocalScale) = (FoldedPlace, FoldedScale);
        blanket.TweenLocalMove(place, blanketSpreadDuration).Eased(Ease.OutCubic);
        blanket.TweenScale(scale, blanketSpreadDuration).Eased(Ease.OutCubic);
        (item, IsInUse) = (null, false);
        // The passenger is free at once while the blanket stays on, so putting it away later
        // changes no pose.
        consumption.End(applyIdlePose: true);
    }
}
