using Sunmerra.Books;

namespace Sunmerra.Passengers;

/// <summary>Which of the three waters a passenger is seen to drink.</summary>
public static class WaterProps
{
    /// <summary>The plainest at 0, the finest at 2, and the middle one for anything else.</summary>
    public static Prop GetWaterHandPropByTierIndex(int tier) =>
        tier switch { 0 => Prop.WaterTier1, 2 => Prop.WaterTier3, _ => Prop.WaterTier2 };

    /// <summary>The water that was bought for this flight; the middle one if that is not known.</summary>
    public static Prop GetWaterHandPropForSelectedTier() =>
        ServeTierMap.TryGetSelectedTierType(ServeTierGroup.Water, out var type)
        && ServeTierMap.TryGetTierIndex(ServeTierGroup.Water, type, out var tier)
            ? GetWaterHandPropByTierIndex(tier)
            : Prop.WaterTier2;

    extension(PassengerProps props)
    {
        public void ShowSelectedWaterHandProp()
        {
            props.HideAllWaterHandProps();
            props.Show(GetWaterHandPropForSelectedTier());
        }

        public void HideAllWaterHandProps() => props.Hide(Prop.WaterTier1, Prop.WaterTier2, Prop.WaterTier3);
    }
}
