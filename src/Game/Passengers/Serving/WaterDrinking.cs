using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A passenger takes the water from the tray and sips it until the service ends.</summary>
sealed class WaterDrinking(Consumption consumption)
{
    SceneObject? bottle;
    bool isInHand;

    public bool IsServed => bottle is not null;

    /// <summary>The water that was bought for this flight; the middle one if that is not known.</summary>
    static Prop SelectedWater =>
        ServeTierMap.TryGetSelectedTierType(ServeTierGroup.Water, out var type)
        && ServeTierMap.TryGetTierIndex(ServeTierGroup.Water, type, out var tier)
            ? tier switch { 0 => Prop.WaterTier1, 2 => Prop.WaterTier3, _ => Prop.WaterTier2 }
            : Prop.WaterTier2;

    public void Begin(SceneObject served)
    {
        (bottle, isInHand) = (served, false);
        consumption.Owner.ShowGoodEmoji();
        consumption.Begin();
        consumption.Anim.PlayDrink(withGrab: true);
        consumption.GrabAtTheLatest(Take);
        consumption.Say(ENpcSoundType.Water);
    }

    public void Take()
    {
        if (!bottle.IsAlive() || isInHand) return;
        isInHand = true;
        bottle.SetActive(false);
        consumption.Props.Show(SelectedWater);
    }

    /// <summary>Leaves the bottle where it was served.</summary>
    public void PutDown()
    {
        bottle.IfAlive()?.SetActive(true);
        (bottle, isInHand) = (null, false);
        consumption.Props.Hide(Prop.WaterTier1, Prop.WaterTier2, Prop.WaterTier3);
    }
}
