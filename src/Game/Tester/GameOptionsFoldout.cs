/*
 * Builds a tester overlay page from the top down, in two stages. The first categories need only
 * the debug options, so they appear even before a player's data exists. Career, preview and system
 * controls follow only if a DataManager is found while the page is being filled. Targets that may
 * be missing from the world are looked up at the press instead.
 */
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hub;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;
using Tervani.Tester;

namespace Sunmerra.Tester;

/// <summary>The page of <see cref="DebugConsoleOptions"/>, and the short cuts through a career.</summary>
public sealed class GameOptionsFoldout : ITesterGUIFoldout
{
    public string Name => "Game Options";

    public void FillContent(IElementFactory factory)
    {
        // This one object backs the slider and both buttons below, so they act on the options that
        // were current when the page was filled.
        var options = DebugConsoleOptions.Current;
        Category(factory, "Gameplay").AddSlider("Time Scale", CustomParameterSM.SlowestTime,
            CustomParameterSM.FastestTime, options.TimeScale, scale => options.TimeScale = scale);
        Category(factory, "Tasks").AddButton("Complete All Active Tasks", options.CompleteAllActiveTasks);
        Category(factory, "Daily Rewards").AddButton("Advance One Day", options.DebugAdvanceDailyRewardOneDay);
        // Must stay ahead of the sections below: AddCareer reads the flight number from this data
        // while it builds, not when something is pressed.
        if (DataManager.InstanceIfExists is not { } data)
        {
            factory.AddLabel("The rest comes when this overlay is opened in the hub or in a flight.");
            return;
        }
        AddCareer(Category(factory, "Career"), data);
        AddPreviews(factory.AddSubFactory("Pre-rolls, films and grades").AddPairs());
        AddSystems(factory.AddSubFactory("Inventory, payment and rank").AddPairs());
    }

    /// <summary>
    /// Returns the same factory it was given, not a nested one, so a heading groups controls only
    /// by order: whatever is added next stands under it.
    /// </summary>
    static IElementFactory Category(IElementFactory factory, string name)
    {
        factory.AddLabel(name).WithClass(UIStyles.DimText);
        return factory;
    }

    static void AddCareer(IElementFactory factory, DataManager data)
    {
        // Flights count from 1, so a database of three levels offers "1", "2" and "3". The choice
        // comes back as one of these strings, which is why int.Parse needs no guard.
        var flights = Enumerable.Range(1, LevelManager.Instance.Database.Levels.Count).Select(number => $"{number}");
        factory.AddDropdownField("Next flight", number => data.SetSceneLevel(int.Parse(number)), flights,
            $"{data.SceneLevel}");
        var pairs = factory.AddPairs();
        pairs.AddButton("Visit all cities", data.DebugMarkAllDestinationsVisited);
        pairs.AddButton("Send test mail", MailWindow.SendTestMail);
        // A method group binds its instance while the page is built, so the wheel system is
        // fetched here, as is the skill manager below; the lambdas fetch theirs at the press.
        pairs.AddButton("Reset wheel", DailyWheelSystem.Instance.ResetState);
        pairs.AddButton("Win a VIP outfit", () => Content.Asset<RewardSO>("AnyVipOutfit").Grant());
        pairs.AddButton("Reset skills", SkillManager.Instance.ResetAllSkills);
        pairs.AddButton("Add 10000 Exp", data.AddXPInEditor);
        pairs.AddButton("Show level end", data.DebugShowLevelEndUIWithProgression);
    }

    static void AddPreviews(IElementFactory pairs)
    {
        pairs.AddButton("Ad timer", () => AddUIManager.Instance.TestActivateAdTimer());
        pairs.AddButton("Continue panel", () => AddUIManager.Instance.TestActivateContinuePanel());
        pairs.AddButton("Take-off film", () => CutsceneDebugTrigger.TryLoad(isLanding: false));
        pairs.AddButton("Landing film", () => CutsceneDebugTrigger.TryLoad(isLanding: true));
        // Does nothing when the world holds no HostessQteUI.
        pairs.AddButton("Briefing grade", () => World.First<HostessQteUI>()?.DebugSpawnRandomFeedback());
    }

    static void AddSystems(IElementFactory pairs)
    {
        (string Label, Action<SystemsTest> Act)[] actions =
        [
            ("Add money", test => test.AddMoney()), ("Add XP", test => test.AddXP()),
            ("Pay in cash", test => test.ProcessPaymentCash()), ("Pay by card", test => test.ProcessPaymentCard()),
            ("Save", test => test.Save()), ("Load", test => test.Load()),
            ("Check rank", test => test.CheckRank()), ("Check player", test => test.CheckDataManager()),
        ];
        foreach (var (label, act) in actions)
        {
            // Each pass captures its own act, so every button keeps its own action. With no
            // SystemsTest in the world, a press does nothing.
            pairs.AddButton(label, () =>
            {
                if (World.First<SystemsTest>() is { } test)
                    act(test);
            });
        }
    }
}
