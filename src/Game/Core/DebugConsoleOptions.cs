using System.ComponentModel;

namespace Sunmerra.Core;

/// <summary>What a tester can ask of the game. Whoever can do it listens; with nobody there, nothing happens.</summary>
public sealed class DebugConsoleOptions : INotifyPropertyChanged
{
    Action? completeTasks, advanceDay;

    /// <summary>Every active task shall end as if it had been done.</summary>
    public static event Action? CompleteAllActiveTasksClicked
    {
        add => Current.completeTasks += value;
        remove => Current.completeTasks -= value;
    }

    /// <summary>Everything daily shall move on by one day.</summary>
    public static event Action? DebugAdvanceDailyRewardOneDayClicked
    {
        add => Current.advanceDay += value;
        remove => Current.advanceDay -= value;
    }

    /// <summary>Raised by <see cref="OnPropertyChanged"/> alone: a slider need not hear of its own move.</summary>
    public event PropertyChangedEventHandler? PropertyChanged;

    public static DebugConsoleOptions Current => World.Local<DebugConsoleOptions>();

    /// <summary>The time scale that was last set here, whatever others have set since.</summary>
    public float TimeScale { get; set => Clock.Scale = field = value; } = 1;

    /// <summary>Listens to <see cref="DebugAdvanceDailyRewardOneDayClicked"/> until the scope ends.</summary>
    public static void WatchDaySkips(Scope scope, Action listener)
    {
        DebugAdvanceDailyRewardOneDayClicked += listener;
        scope.Add(() => DebugAdvanceDailyRewardOneDayClicked -= listener);
    }

    public void CompleteAllActiveTasks() => completeTasks?.Invoke();

    public void DebugAdvanceDailyRewardOneDay() => advanceDay?.Invoke();

    // Nothing here calls what follows.

    public void OnPropertyChanged(string name) => PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
}
