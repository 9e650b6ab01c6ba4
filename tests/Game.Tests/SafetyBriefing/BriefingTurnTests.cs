/*
 * Plays a briefing, copies its saves before that game is shut down, and starts another game from
 * the copy to see that the turn was already stored.
 */
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;

namespace Tests.SafetyBriefing;

public class BriefingTurnTests
{
    [Fact]
    public void TheNextVariantIsDueEvenWhenTheGameIsKilledRightAfterABriefing()
    {
        using TemporaryFolder saves = new(), left = new();
        using (var game = GameHost.InFlight(3, Prepare, saves.Path))
        {
            var briefing = World.First<HostessBriefingSequenceController>()!.RunSequenceAsync();
            game.RunUntil(() => briefing.IsCompleted, seconds: 60);
            saves.CopyTo(left.Path);
        }

        using var again = GameHost.WithSaves(left);
        Assert.Equal(2, again.Data.GetSafetyBriefingTimelineIndex(timelineCount: 3));
    }

    /// <summary>
    /// With three variants a stored 4 stands for index 1, so 2 is due next.
    /// </summary>
    static void Prepare(SaveData record) =>
        (record.SafetyBriefingTimelineIndex, record.SafetyBriefingQteHandCompleted) = (4, 1);
}
