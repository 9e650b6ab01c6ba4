using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Tester;

/// <summary>Employer, level and money, with the experience as a rising tide.</summary>
public sealed class TabletPersonalWave : Component
{
    /// <summary>They all show the experience.</summary>
    [Authored] List<WaveCircle> wavecircles = [];

    [Child] Label companyNameText = null!, levelText = null!, moneyText = null!;

    /// <summary>Fills the card; the experience is in percent.</summary>
    public void SetPersonalWave(string companyName, int level, int money, float xp)
    {
        (companyNameText.Text, levelText.Text, moneyText.Text) = (companyName, $"Level {level}", $"${money}");
        wavecircles.ForEach(circle => circle.StartWave(xp));
    }
}
