using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hub;

namespace Sunmerra.Tours;

/// <summary>A tour of the room. Tablet and mirror share one panel, and with it the player's patience.</summary>
public abstract class RoomTour : GuidedTour
{
    const int MostToursInOneVisit = 2;

    /// <summary>Whether a tour that can wait for another visit had better.</summary>
    protected bool HasSeenEnough => Panel.ToursBegun >= MostToursInOneVisit;

    protected override bool IsReported(string deed) => TourKeys.Contains(deed);

    protected override Element CounterOf(TutorialRewardType reward)
    {
        var menu = World.First<MainMenu>()!;
        return reward == TutorialRewardType.Gem ? menu.GemAmountRect : menu.GoldAmountRect;
    }
}
