using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>One of the three things that end an emergency.</summary>
/// <param name="Supply">What is bought.</param>
/// <param name="Stock">The class of what the player goes to.</param>
/// <param name="Holdable">The class of what the player then holds.</param>
/// <param name="FetchLabel">The title of the task's row until it is held.</param>
/// <param name="UseLabel">The title from then on.</param>
public sealed record Equipment(ItemType Supply, Type Stock, Type Holdable, string FetchLabel, string UseLabel)
{
    public static readonly Equipment Extinguisher = new(
        ItemType.FireExtinguisher, typeof(FireExtinguisherHoldable), typeof(FireExtinguisherHoldable),
        "Hold Fire Extinguisher", "Extinguish Fire");

    public static readonly Equipment FirstAidKit = new(
        ItemType.FirstAidKit, typeof(FirstAidKitObject), typeof(FirstAidKitHoldable),
        "Pick Up First Aid Kit", "Give First Aid Kit");

    public static readonly Equipment VomitBag = new(
        ItemType.VomitBags, typeof(VomitBagObject), typeof(VomitBagHoldable),
        "Pick Up Vomit Bag", PassengerVomitTask.GiveStepLabel);
}
