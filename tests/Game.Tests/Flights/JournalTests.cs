/*
 * Flies the first three flights of a career twice, once with consent and once without, and
 * compares what the journal holds for the outside receivers and what the flights pay. FlyThree
 * plays one career, noting money and finished tasks, and hands both to the check of the caller.
 * The privacy question is answered on the way by AnsweringThePrivacyQuestion, a skill in the
 * player's repertoire.
 */
using Engine.Interface;
using Platform.Device;
using Platform.Vendors;
using Sunmerra.Core;
using static Tests.Core.AnalyticsTests;

namespace Tests.Flights;

public class JournalTests
{
    static readonly string[] Receivers = ["analytics", "attribution", "social"];

    [Fact]
    public void WithConsentTheJournalTellsTheStoryOfThreeFlightsAndWithoutItTheyPayAlike()
    {
        var withConsent = FlyThree(accepts: true, (balances, tasks) =>
        {
            var flights = Sent("flight_complete").ConvertAll(line => line.Split(' '));
            Assert.Equal(["001", "002", "003"], flights.Select(flight => flight[1]));
            Assert.Equal(balances, flights.Select(flight => int.Parse(flight[4])));
            // Looks for a field that is exactly 0; fields such as 001 or 10 pass.
            Assert.All(flights, flight => Assert.DoesNotContain("0", flight));

            var quests = Sent("quest_complete");
            Assert.Equal(quests.Distinct(), quests);
            // Cuts the number in the middle to get the form that FlyThree notes: "002 014 Name"
            // loses the four characters from index 3 and becomes "002 Name". Lines with -001 are
            // left out, being one character longer there.
            var numbered = quests.Where(quest => !quest.Contains(" -001 ")).Select(quest => quest.Remove(3, 4));
            // Goes one way only: each task done must be in the journal, which may hold more.
            Assert.Empty(tasks.Except(numbered));
            Assert.Contains(quests, quest => quest.StartsWith("001 -001 "));
            Assert.Single(Sent("skill_upgrade"), "english 001 001");

            var tourSteps = Sent("tutorial_step_completed");
            Assert.NotEmpty(tourSteps);
            Assert.Equal(tourSteps.Distinct(), tourSteps);
            Assert.All(Receivers, receiver => Assert.NotEmpty(Journal.Read(receiver)));
        });

        var without = FlyThree(accepts: false, (_, _) =>
            Assert.DoesNotContain(Journal.Read(), line => Receivers.Contains(line.To)));

        Assert.Equal(withConsent, without);
    }

    /// <summary>Answers the money after each flight. The check also gets the tasks done, by flight.</summary>
    static List<int> FlyThree(bool accepts, Action<List<int>, List<string>> check)
    {
        using var game = new GameHost(consent: PresetAnswer.Ask);
        var (player, balances, tasks) = (new TestPlayer(game), new List<int>(), new List<string>());
        player.Repertoire.Get<AnsweringThePrivacyQuestion>().RefusesByKeyboard = !accepts;
        EventManager.Subscribe<TaskComplete>(task =>
        {
            // Skipped and nameless tasks are not noted, nor those outside a flight, so the journal
            // need not hold them.
            if (task is { IsSkipped: false, TaskName: not "" }
                && game.Data.GetCurrentSceneType() == ESceneType.GameLevel)
                tasks.Add($"{game.Data.SceneLevel:D3} {task.TaskName}");
        });
        for (var flight = 1; flight <= 3; flight++)
        {
            if (flight > 1) player.ChooseRoute(buys: false);
            player.Fly();
            var before = (int)game.Data.CurrentMoney;
            player.Collect();
            Assert.True(game.Data.CurrentMoney > before);
            balances.Add(Maths.RoundToInt(game.Data.CurrentMoney));
        }
        // Must run before the return, which disposes of the game that the check's readings come
        // from.
        check(balances, tasks);
        return balances;
    }
}

sealed class AnsweringThePrivacyQuestion : Skill
{
    /// <summary>Otherwise it accepts, with the pointer.</summary>
    public bool RefusesByKeyboard { get; set; }

    public override bool Applies => World.First<Platform.Pages.ConsentBanner>() is not null;

    public override void Act()
    {
        Player.Game.Run(0.5f);
        Player.PictureOnce("the privacy question");

        // Both ways answer in the same frame and take equally long, so that the two careers meet the same luck.
        Desk.Tap(Key.Tab);
        // A change to the frames of one branch needs the same in the other, or the careers drift
        // apart and their balances may differ.
        if (RefusesByKeyboard)
        {
            Player.Game.Step();
            Desk.Tap(Key.Enter);
        }
        else
        {
            Desk.Click(new ScreenDriver(Player.Game).Find<Button>("Accept"));
            Player.Game.Step(4);
        }
    }
}
