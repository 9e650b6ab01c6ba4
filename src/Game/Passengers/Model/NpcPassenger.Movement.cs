using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

public sealed partial class NpcPassenger
{
    const int GreetingVariants = 3;
    const float GreetingGlanceSeconds = 1.6f, FeelingSeconds = 1.4f;

    public HumanEmojiController? Emoji => Object.GetInChildren<HumanEmojiController>(true);

    /// <summary>Boards, changes seats and leaves.</summary>
    public PassengerMovement Movement => field ??= Object.Require<PassengerMovement>();

    /// <summary>Stands as somebody does in a queue.</summary>
    public void SetWaitingPose()
    {
        if (HasBehavior(NpcBehavior.Suitcase))
            RefreshWalkPoseAfterAssignment();
        else
            Anim.PlayStandingIdle();
    }

    /// <summary>Takes the walking pose, bag in hand where the passenger has one.</summary>
    public void RefreshWalkPoseAfterAssignment()
    {
        if (!HasBehavior(NpcBehavior.Suitcase))
        {
            Anim.PlayWalk();
            return;
        }
        Anim.PlayWalkSuitcase();
        Suitcase.PrepareForWalk();
    }

    /// <summary>
    /// Answers the player's welcome or goodbye: a smile, and a wave by whoever has no bag to carry or to take down.
    /// </summary>
    public void StartGreeting()
    {
        ShowGoodEmoji();
        HeadAim.Glance(GreetingGlanceSeconds);
        if (!HasBehavior(NpcBehavior.Suitcase))
            Anim.PlayGreeting(Chance.Range(0, GreetingVariants));
    }

    /// <summary>Answers whoever points out a mistake: an "oh!" of the face, and a shrug.</summary>
    public void OwnUp()
    {
        HeadAim.Glance(GreetingGlanceSeconds);
        Object.Require<Figure>().Show("startled", GreetingGlanceSeconds);
        Anim.PlayLostItemTalk(IsLeftSideOfAisle);
    }

    /// <summary>Leans back, unless another pose must not be interrupted.</summary>
    public void LieDown()
    {
        if (!HoldsExclusivePose)
            Anim.PlayLieDown();
    }

    /// <summary>Opens the overhead bin nearest to the seat, and answers which it was.</summary>
    public LuggageBehavior? OpenClosestLid()
    {
        var lid = ClosestLid;
        lid?.ForceOpen();
        return lid;
    }

    /// <summary>Shows that the passenger is pleased.</summary>
    public void ShowGoodEmoji()
    {
        Emoji?.ShowGoodEmoji();
        Object.Require<Figure>().Show("delighted", FeelingSeconds);
    }

    /// <summary>Shows that the passenger is not.</summary>
    public void ShowBadEmoji()
    {
        Emoji?.ShowBadEmoji();
        Object.Require<Figure>().Show("cross", FeelingSeconds);
    }

    internal LuggageBehavior? ClosestLid =>
        LuggageLidManager.Instance.GetClosestLid((SeatPoint ?? Object).Position);
}
