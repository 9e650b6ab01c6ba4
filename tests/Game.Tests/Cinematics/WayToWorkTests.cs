/*
 * Checks the films between home and cabin: each one started alone must end in the cabin, and the
 * player's own first departure must show the equipped outfit, with the right sounds, whether
 * watched or skipped. The second test plays two games on one data folder, so that the later one
 * knows of the first departure.
 */
using Engine.Figures;
using Engine.Sound;
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Flow;
using Tests.Flights;

namespace Tests.Cinematics;

public class WayToWorkTests
{
    [Theory]
    [InlineData(ESceneType.Cutscene_Home)]
    [InlineData(ESceneType.Cutscene_Airport)]
    public void AFilmThatIsStartedByItselfLeadsToTheNextFlight(ESceneType film)
    {
        using var game = new GameHost($"{film}", record => record.SkipTo(2));
        game.RunUntil(() => Scenes.Active.Name == $"{film}", seconds: 10);
        game.RunUntil(() => !LoadingScreenUI.Instance.IsShown, seconds: 2);
        game.RunUntil(() => Scenes.Active.Name == "Cabin", seconds: 90);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFirstDepartureAloneShowsThePlayersOwnCharacterOnTheWay(bool skips)
    {
        using var data = new TemporaryFolder();
        // This game is disposed of before the next one opens the same folder.
        using (var game = new GameHost(prepare: record => record.SkipTo(2), dataFolder: data.Path))
        {
            game.WaitFor(ESceneType.CharacterRoom);
            WayToWork.SetOff();
            game.RunUntil(() => Scenes.Active.Name == "Cutscene_Home");
            game.Run(2.1f);
            var star = World.First<PlayersDouble>()!.Object.Require<Figure>();
            Assert.Same(game.Data.GetEquippedOutfit().OutfitModelPrefab, star.Body);
            Assert.Contains(Mixer.Playing, source => source.Clip.Name == "CinematicHome");

            if (skips) game.Hold(Key.Space, 1.05f);
            game.WaitFor(ESceneType.GameLevel).Run(1);

            // One long press on the space bar skips the airport film too, so that scene never
            // arrives; watched to the end, it does.
            Assert.Equal(!skips, game.Arrivals.Contains(ESceneType.Cutscene_Airport));
            Assert.DoesNotContain(Mixer.Playing, source => source.Clip.Name.StartsWith("Cinematic"));
            Assert.Single(Mixer.Playing, source => source.Clip.Name.StartsWith("AirportPublicAmbience"));
        }

        using var again = new GameHost(dataFolder: data.Path);
        var player = new TestPlayer(again);
        player.ChooseRoute(buys: false);
        player.FlyUntil(() => true);
        // The home film belongs to the first departure and must not come back on the next.
        Assert.DoesNotContain(ESceneType.Cutscene_Home, again.Arrivals);
    }
}
