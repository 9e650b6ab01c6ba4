using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The clock in a screen's head that counts down to the next day.</summary>
public sealed class ResetCountdown : Component
{
    [Child] Label resetCountdownLabel = null!;

    /// <summary>Each screen goes by the clock of its own service.</summary>
    public Func<int> SecondsLeft { get; set; } = () => 0;

    protected override void OnEnable() => Run(Ticking.EverySecond(() =>
        resetCountdownLabel.Text = DailyResetClock.FormatHoursAndMinutes(TimeSpan.FromSeconds(SecondsLeft()))));
}
