using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A passenger eats until the service ends: a budget meal out of the hand, any other with a fork.</summary>
sealed class MealEating(Consumption consumption)
{
    /// <summary>Seconds from reaching for a budget meal to the first bite.</summary>
    const float GrabSeconds = 2;

    /// <summary>Seconds until an open hand has closed as it will hold the fork.</summary>
    const float ClosingSeconds = 0.35f;

    SceneObject? plate;
    Tween? grabbing, pickingUpFork;

    public bool IsServed => plate is not null;

    /// <summary>Whether the hand is on its way to a budget meal, so that a grab takes that and not a bottle.</summary>
    public bool IsGrabbing => grabbing is { IsRunning: true };

    static bool IsBudgetMeal =>
        ServeTierMap.TryGetSelectedTierType(ServeTierGroup.Meal, out var type)
        && type == SatisfactionType.ServeMealBudget;

    PassengerSeating Seating => consumption.Owner.Object.Require<PassengerSeating>();

    public void Begin(SceneObject served)
    {
        plate = served;
        consumption.Owner.ShowGoodEmoji();
        consumption.Begin();
        Seating.UnfastenSeatBelt();
        if (IsBudgetMeal)
        {
            consumption.Anim.PlayFoodGrab();
            consumption.GrabAtTheLatest(Take);
            grabbing?.Kill();
            grabbing = consumption.After(GrabSeconds, Bite);
            consumption.GoOnWith(PassengerStates.EatingFromHand);
        }
        else
        {
            consumption.Anim.PlayEatingFromPlate();
            float busy = consumption.Owner.Object.Require<ReachingOut>().SecondsUntilSetDown;
            pickingUpFork = consumption.After(
                MathF.Max(busy, PlayerHands.GiveSeconds) + ClosingSeconds, () => consumption.Props.Show(Prop.Fork));
            consumption.GoOnWith(PassengerStates.EatingFromPlate);
        }

        consumption.Owner.Suitcase.HideSuitcase();
        consumption.Say(ENpcSoundType.Meal);
    }

    public void Take()
    {
        if (plate is null) return;
        consumption.Props.Show(Prop.Hamburger);
        plate.IfAlive()?.Get<IPortioned>()?.HideGrabbedPortion();
    }

    public void End()
    {
        plate.IfAlive()?.Destroy();
        if (IsServed) Seating.FastenSeatBelt();
        Forget();
    }

    public void Forget()
    {
        grabbing?.Kill();
        pickingUpFork?.Kill();
        plate = null;
        consumption.Props.Hide(Prop.Fork, Prop.Bite, Prop.Hamburger);
    }

    void Bite()
    {
        if (consumption is { IsBusy: true, IsInterrupted: false, Owner.IsLeavingPlane: false })
            consumption.Anim.PlayEatingFromHand();
    }
}
