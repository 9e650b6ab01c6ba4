using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A level, the next one, and the bar of experience between them.</summary>
public sealed class LevelReadout : Component
{
    /// <summary>Whether it keeps to the player's standing by itself.</summary>
    [Authored] bool followsPlayer = true;

    /// <summary>Left of the bar.</summary>
    [Child] public Label CurrentLevelText { get; init; } = null!;

    /// <summary>Right of the bar.</summary>
    [Child] public Label TargetLevelText { get; init; } = null!;

    /// <summary>The bar's value in numbers.</summary>
    [Child] public Label XpText { get; init; } = null!;

    /// <summary>The bar.</summary>
    [Child] public Bar LevelProgress { get; init; } = null!;

    static DataManager Player => DataManager.Instance;

    /// <summary>Shows a level, counted from 0, with so much experience earned inside it.</summary>
    public void Show(int level, float xpInLevel)
    {
        var span = Player.LevelProgressionData.XpSpan(level);
        var hasNext = Player.LevelProgressionData.HasNextLevel(level);
        CurrentLevelText.Text = $"Lv {level + 1}";
        TargetLevelText.Text = hasNext ? $"Lv {level + 2}" : "—";
        XpText.Text = hasNext ? $"XP {Math.Clamp(Maths.RoundToInt(xpInLevel), 0, span)}/{span}" : "MAX";
        LevelProgress.Value = hasNext ? xpInLevel / span : 1;
    }

    protected override void OnEnable()
    {
        if (!followsPlayer)
            return;
        EventManager.Subscribe<XPEarned>(_ => ShowPlayer(), WhileEnabled);
        ShowPlayer();
    }

    void ShowPlayer() =>
        Show(Player.CurrentLevel, Player.LevelProgressionData.RelativeXp(Player.CurrentLevel, Player.CurrentXP));
}
