using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Tervani.Tester;

namespace Sunmerra.Tester;

/// <summary>The game's cheats. Having no name, this panel always comes first in the tester overlay.</summary>
public sealed class CustomParameterSM : ITesterGUIFoldout
{
    internal const float SlowestTime = 0.1f, FastestTime = 5;

    public string Name => "";

    /// <summary>None before the first playable scene: the overlay can be open over the logo.</summary>
    static DataManager? Data => DataManager.InstanceIfExists;

    public void FillContent(IElementFactory factory)
    {
        var upper = factory.AddPairs();
        upper.AddButton("Add 1000$", () => Data?.MoneyUpdated(1000));
        upper.AddButton("Complete Task", DebugConsoleOptions.Current.CompleteAllActiveTasks);
        upper.AddButton("Advance One Day", DebugConsoleOptions.Current.DebugAdvanceDailyRewardOneDay);
        upper.AddButton("Complete Flight", CompleteFlight);
        factory.AddSlider("Time Scale", SlowestTime, FastestTime, Clock.Scale, scale => Clock.Scale = scale);

        var lower = factory.AddPairs();
        lower.AddButton("Add 50 Exp", () => Data?.XPEarned(50));
        lower.AddButton("Add 1000$ ContentMoney", () => Data?.ContentMoneyUpdated(1000));
        lower.AddButton("Add 50 Gem", () => Data?.GemUpdated(50));
    }

    static void CompleteFlight()
    {
        Data?.EndLastFlightDurationTimer();
        EventManager.Trigger(Consts.EventNames.GameEnded);

        // A task that has stopped the time would keep the summary from ever being collected.
        if (Data?.GetCurrentSceneType() == ESceneType.GameLevel) TaskRunner.Instance.AbandonRunningTasks();
    }
}
