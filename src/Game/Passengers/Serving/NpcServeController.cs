using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// One passenger's side of the service: where things are put down, asking for them, and enjoying them.
/// </summary>
public sealed class NpcServeController : Component
{
    /// <summary>Seconds in which a blanket unfolds.</summary>
    [Authored(Min = 0)] float blanketSpreadDuration = 0.6f;

    readonly Consumption consumption;
    readonly WaterDrinking water;
    readonly NapkinUse napkin;
    readonly MealEating meal;
    SpecialRequestUse? special;

    /// <summary>Content makes it, beside an <see cref="NpcPassenger"/>.</summary>
    public NpcServeController()
    {
        consumption = new Consumption(this);
        (water, napkin, meal) = (new(consumption), new(consumption), new(consumption));
    }

    /// <summary>Takes a napkin.</summary>
    [Child] public ReleaseAreaGrid NapkinServe { get; private set; } = null!;

    /// <summary>Takes water.</summary>
    [Child] public ReleaseAreaGrid WaterServe { get; private set; } = null!;

    /// <summary>Takes a meal.</summary>
    [Child] public ReleaseAreaGrid FoodServe { get; private set; } = null!;

    /// <summary>Takes a special request.</summary>
    [Child] public ReleaseAreaGrid SpecialRequestServe { get; private set; } = null!;

    /// <summary>Takes a first-aid kit.</summary>
    [Child] public ReleaseAreaGrid FirstAidServe { get; private set; } = null!;

    /// <summary>Takes a vomit bag.</summary>
    [Child] public ReleaseAreaGrid VomitBagServe { get; private set; } = null!;

    /// <summary>True from getting something until being back in an idle.</summary>
    public bool IsConsuming => consumption.IsBusy;

    NpcPassenger Owner => consumption.Owner;

    SpecialRequestUse Special => special ??= new SpecialRequestUse(consumption, blanketSpreadDuration);

    /// <summary>Opens the areas of the passenger's orders and closes the others.</summary>
    public void InitOrder()
    {
        ConfigureOrderServeArea(NapkinServe, OrderType.Napkin, "NapkinObject");
        ConfigureOrderServeArea(WaterServe, OrderType.Serving, "WaterBottleObject");
        ConfigureOrderServeArea(FoodServe, OrderType.Meal, "FoodObject");
        CloseSpecialRequestArea();
        DisableEmergencyServeAreas();
    }

    public void EnableFirstAidServe() => Arm(FirstAidServe);

    public void DisableFirstAidServe() => SetOpen(FirstAidServe, false);

    public void EnableVomitBagServe() => Arm(VomitBagServe);

    public void DisableVomitBagServe() => SetOpen(VomitBagServe, false);

    public void DisableEmergencyServeAreas()
    {
        DisableFirstAidServe();
        DisableVomitBagServe();
    }

    /// <summary>Opens the area for a special request, and answers it.</summary>
    public ReleaseAreaGrid OpenSpecialRequestArea()
    {
        SetOpen(SpecialRequestServe, true);
        return SpecialRequestServe;
    }

    /// <summary>Closes it again.</summary>
    public void CloseSpecialRequestArea() => SetOpen(SpecialRequestServe, false);

    /// <summary>Lays the areas on the tray in front of the seat that the passenger has settled into.</summary>
    public void AlignServeAreasToSeat()
    {
        if (SeatController.FromNpc(Owner) is not { } seat) return;
        AlignGrid(NapkinServe, seat.NapkinServeAnchor);
        AlignGrid(WaterServe, seat.WaterServeAnchor);
        AlignGrid(FoodServe, seat.FoodServeAnchor);
    }

    /// <summary>Shows the bubble and raises a hand, if this is among the passenger's orders.</summary>
    public void RequestOrder(OrderType order)
    {
        if ((Owner.RuntimeProfile.OrderType & order) == 0)
        {
            Log.Debug($"NpcServeController: {Object.Name} has not ordered {order}.");
            return;
        }

        Owner.BubbleController.ShowBubble(order, null);
        BeginProductRequest();
    }

    /// <summary>Raises a hand and looks at the player, without a bubble.</summary>
    public void BeginProductRequest()
    {
        Owner.Anim.PlayOrder();
        Owner.HeadAim.BeginOrderPresentation();
    }

    /// <summary>Stops asking, and goes on with whatever is being enjoyed.</summary>
    public void ReturnToIdle()
    {
        if (Owner.PoseOwner is PassengerPoseOwner.Vomit or PassengerPoseOwner.LostItem or PassengerPoseOwner.Nosebleed)
            return;
        Owner.HeadAim.EndOrderPresentation();
        Owner.BubbleController.HideAllBubbles();
        DisableEmergencyServeAreas();
        if (!IsConsuming || consumption.IsInterrupted) consumption.Rest();
    }

    /// <summary>Called by the clip as the hand closes on what stands on the tray.</summary>
    public void GrabMoment()
    {
        if (meal.IsGrabbing) meal.Take();
        else water.Take();
    }

    /// <summary>Called by the clip: 1 when there is something on the fork.</summary>
    public void BiteActive(int active) =>
        consumption.Props.Set(Prop.Bite, active == 1 && consumption.Props.IsShown(Prop.Fork));

    /// <summary>Called by the clip: 1 when the fingers hold a piece of the snack.</summary>
    public void SnackHandPiece(int shown) => Special.ShowHandPiece(shown == 1);

    /// <summary>Called by the clip as the pillow is let go of.</summary>
    public void PlacePillow() => Special.PutOn();

    /// <summary>Called by the clip as the headphones are let go of.</summary>
    public void PlaceHeadphones() => Special.PutOn();

    /// <summary>Begins to enjoy the special request that was delivered, or the whisky.</summary>
    public void BeginDeliveredConsume() => Special.Begin();

    /// <summary>Holds a napkin without using it.</summary>
    public void ShowHandNapkin(SceneObject? delivered) => napkin.Hold(delivered);

    /// <summary>Does away with the napkin in the hand.</summary>
    public void HideHandNapkin() => napkin.Discard();

    /// <summary>Puts the drink back on the tray.</summary>
    public void EndDrinking()
    {
        water.PutDown();
        consumption.Props.Hide(Prop.CoffeeCup, Prop.WhiskeyCup, Prop.Beer, Prop.Wine);
        if (Owner.Anim.RestPose == PassengerStates.Drink) StopDrinking();
    }

    /// <summary>Ends the meal: the plate goes, and a belt that was opened for it closes.</summary>
    public void EndEating()
    {
        var wasEating = meal.IsServed;
        meal.End();
        if (!wasEating) return;
        consumption.Stop();
        consumption.End(applyIdlePose: true);
    }

    /// <summary>Puts away whatever was specially asked for. Nobody else changes their pose.</summary>
    public void EndSpecialRequests()
    {
        bool wasInUse = Special.IsInUse;
        Special.PutAway();
        if (!wasInUse) return;
        if (consumption.IsIn(PassengerStates.Drink))
        {
            StopDrinking();
            return;
        }

        consumption.Stop();
        consumption.End(applyIdlePose: true);
    }

    /// <summary>Stops all that is pending and empties the hands, for leaving the seat or for a new flight.</summary>
    public void ResetState()
    {
        consumption.CancelGrab();
        consumption.Cancel();
        water.PutDown();
        napkin.PutBack();
        meal.Forget();
        Special.PutAway();
        Special.IsWhiskyPending = false;
    }

    protected override void OnCreate()
    {
        Owner.Anim.Animator.StateEntered += consumption.OnPose;
        Hear<WaterServed>(served => served.TargetPassenger, served => water.Begin(served.WaterBottle));
        Hear<EatPlateServed>(served => served.TargetPassenger, served => meal.Begin(served.EatPlate));
        Hear<SpecialRequestDelivered>(served => served.TargetPassenger, served => Special.Receive(served.ItemType));
        Hear<NapkinServed>(served => served.TargetPassenger, served =>
        {
            if (!Owner.HasNosebleed) napkin.Begin(served.Napkin);
        });
    }

    static void Arm(ReleaseAreaGrid area)
    {
        SetOpen(area, true);
        area.Initialize();
    }

    static void SetOpen(ReleaseAreaGrid area, bool isOpen)
    {
        area.Object.SetActive(isOpen);
        if (isOpen) ObjectManager.Instance.RegisterObject(area);
        else ObjectManager.InstanceIfExists?.UnregisterObject(area, skipFallback: true);
    }

    static void AlignGrid(ReleaseAreaGrid area, SceneObject? anchor)
    {
        if (area.IsAlive() && anchor is not null) area.Object.SetPose(anchor.Position, anchor.Rotation);
    }

    /// <summary>The hand is empty now, so the sip is not played to its end.</summary>
    void StopDrinking()
    {
        consumption.Stop();
        consumption.ReturnFrom(PassengerStates.Drink, exitTime: 0);
    }

    void Hear<T>(Func<T, NpcPassenger?> target, Action<T> react) where T : struct =>
        EventManager.Subscribe<T>(served =>
        {
            if (target(served) == Owner) react(served);
        }, WhileAlive);

    void ConfigureOrderServeArea(ReleaseAreaGrid area, OrderType order, string takes)
    {
        if (!area.IsAlive()) return;
        var isOrdered = Owner.HasOrder(order);
        if (isOrdered) area.EnsureAllowedHoldableType(takes);
        SetOpen(area, isOrdered);
    }

    // Nothing here calls what follows.

    /// <summary>Makes the next <see cref="BeginDeliveredConsume"/> a glass of whisky.</summary>
    public void ArmDutyFreeWhiskyDeliveredConsume() => Special.IsWhiskyPending = true;

    /// <summary>For clips: takes the drink from the tray and goes on to sip it.</summary>
    public void StartDrinking() => water.Drink();

    /// <summary>For clips: the hand closes on the water.</summary>
    public void TakeWaterBottle() => water.Take();

    /// <summary>For clips: the hand will close on the coffee in a second.</summary>
    public void SetDrinkObject() => consumption.After(1, Special.TakeCup).Unscaled();

    /// <summary>For clips: the hand closes on the coffee.</summary>
    public void TakeCoffeeCup() => Special.TakeCup();

    /// <summary>For clips: wipes the mouth with the napkin that was served.</summary>
    public void UseNapkinObject() => napkin.Use();

    /// <summary>For clips: the hand closes on the napkin.</summary>
    public void TakeNapkinObject() => napkin.Take();

    /// <summary>Lays the napkin back before the pose is over.</summary>
    public void EndNapkinObject()
    {
        napkin.PutBack();
        consumption.End(applyIdlePose: true);
    }
}
