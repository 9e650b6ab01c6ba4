/*
 * Flies a whole flight with an automatic player that orders no supplies and gives the same answer
 * to each offer, once also with the services shut down, and checks that the flight reaches its
 * collect button with no task left pending.
 */
using Sunmerra.Core;
using Sunmerra.Flow;
using Tests.Briefing;
using Tests.Flights;
using Tests.Hud;

namespace Tests.Ads;

/// <summary>A flight with an emergency and special requests, for which only the three basics were bought.</summary>
public class BareFlightTests
{
    [Theory]
    [InlineData("WatchAd", true)]
    [InlineData("PayGems", true)]
    [InlineData("NoThanks", true)]
    [InlineData("NoThanks", false)]
    public void ItCanBeFlownToItsEndWhateverIsAnswered(string answer, bool hasServices)
    {
        const int Gems = 1000;
        using var game = GameHost.InFlight(flight: 10, record =>
        {
            record.Gem = Gems;
            if (!hasServices) Tervani.Core.Deinitialize();
        });
        var (player, videos) = (new TestPlayer(game), 0);
        player.Repertoire.Get<OrderingSupplies>().Wants = _ => false;
        player.Repertoire.Get<AnsweringOffers>().Always = Enum.Parse<AnsweringOffers.Answer>(answer);
        EventManager.Subscribe<RewardedAdSuccess>(_ => videos++, new Scope());

        player.FlyUntil(() => player.Screen.IsShown("CollectButton"));

        Assert.Equal(0, TaskRunner.Instance.GetPendingTasks());
        // Videos may be seen only by who watches and gems spent only by who pays, so NoThanks must
        // leave both false.
        Assert.Equal((answer == "WatchAd", answer == "PayGems"), (videos > 0, game.Data.CurrentGem < Gems));
    }
}
