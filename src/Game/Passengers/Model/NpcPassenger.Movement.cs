using Engine.Figures;
using Engine.Ways;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

public sealed partial class NpcPassenger
{
    const int GreetingVariants = 3;
    const float GreetingGlanceSeconds = 1.6f, FeelingSeconds = 1.4f;

    public HumanEmojiController? Emoji => Object.GetInChildren<HumanEmojiController>(true);

    PassengerMovement Movement => field ??= Object.Require<PassengerMovement>();

    /// <summary>Starts the walk from the bridge to the seat, or to the wrong seat where there is one.</summary>
    public void Init(bool isEnd) => Movement.Board(isEnd);

    /// <summary>Gets up and walks to another seat point; with none, to the passenger's own.</summary>
    public void ChangeSeat(SceneObject? seat = null) => Movement.ChangeSeat(seat);

    /// <summary>Tells the passenger where the exit is and, if it is known, the way there.</summary>
    public void SetLeaveDestination(SceneObject? exit, Way? way) => Movement.SetLeaveDestination(exit, way);

    /// <summary>Gets up and walks out.</summary>
    public void LeftThePlane(bool isEnd) => Movement.Leave(isEnd);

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

    /// <summary>Answers the player's welcome or goodbye: a smile, and a wave if the hands are free.</summary>
    public void StartGreeting()
    {
        ShowGoodEmoji();
        HeadAim.Glance(GreetingGlanceSeconds);
        if (!IsHoldingSuitcase)
            Anim.PlayGreeting(Chance.Range(0, GreetingVariants));
    }

    /// <summary>Leans back, unless another pose must not be interrupted.</summary>
    public void LieDown()
    {
        if (!HoldsExclusivePose)
            Anim.PlayLieDown();
    }

    /// <summary>Complains about the window shade.</summary>
    public void FixWindowRequest() => Anim.PlayFixWindow();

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
