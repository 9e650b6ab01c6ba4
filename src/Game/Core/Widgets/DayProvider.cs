using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Writes the day of the week into its label.</summary>
public sealed class DayProvider : Component
{
    [Child(".")] Label uiText = null!;

    /// <summary>Today's name, in English whatever the computer's language.</summary>
    public static string GetDayNameEN() => Clock.UtcNow.ToLocalTime().DayOfWeek.ToString();

    protected override void OnStart() => uiText.Text = GetDayNameEN();
}
