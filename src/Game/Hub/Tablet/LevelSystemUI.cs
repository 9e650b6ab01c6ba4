using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>
/// The level and experience bar. After a flight it starts where it stood before, and fills level by level.
/// </summary>
public sealed class LevelSystemUI : Component
{
    const float NextLevelPunchShare = 0.85f, TourNoticeSeconds = 1;

    /// <summary>Seconds that each level's stretch takes to fill.</summary>
    [Authored(Min = 0)] float progressSegmentDuration = 0.65f;

    /// <summary>How each stretch slows down.</summary>
    [Authored] Ease progressEase = Ease.OutQuart;

    /// <summary>The scale that the bar pops to as it starts.</summary>
    [Authored(Min = 1)] float introPopScale = 1.08f;

    /// <summary>Seconds of that pop.</summary>
    [Authored(Min = 0)] float introPopDuration = 0.28f;

    /// <summary>How much the level numbers swell on a level-up.</summary>
    [Authored(Min = 0)] float levelUpPunchScale = 0.14f;

    /// <summary>Seconds of that swelling.</summary>
    [Authored(Min = 0)] float levelUpPunchDuration = 0.32f;

    /// <summary>The scale that the experience text pulses to after each stretch.</summary>
    [Authored(Min = 1)] float xpTextPulseScale = 1.12f;

    /// <summary>Seconds of that pulse.</summary>
    [Authored(Min = 0)] float xpTextPulseDuration = 0.14f;

    [Child(".")] LevelReadout readout = null!;
    [Child] Label levelTitleText = null!;

    Tween? animation;
    Tween? pulse;
    int shownLevel;
    float shownXp;

    /// <summary>The bar has filled from one level to the same or a higher one.</summary>
    public event Action<int, int>? Filled;

    /// <summary>Whether the bar is filling.</summary>
    public bool IsAnimating => animation?.IsRunning == true;

    static DataManager Player => DataManager.Instance;

    /// <summary>
    /// Shows the standing before the last flight while its reward is owed a showing, else the present one.
    /// </summary>
    public void ApplyPresentationBaselineIfPending()
    {
        var (level, totalXp) = Player.HasTabletRewardPresentationPending
            ? (Player.PresentationBaselineLevel, Player.PresentationBaselineXp)
            : (Player.CurrentLevel, Player.CurrentXP);
        Show(level, Player.LevelProgressionData.RelativeXp(level, totalXp));
    }

    /// <summary>
    /// Fills the bar from what it shows to the present standing. Disabling the bar ends that where it is.
    /// </summary>
    public Tween AnimateToCurrentProgress()
    {
        animation?.Kill();
        var (firstLevel, lastLevel) = (shownLevel, Player.CurrentLevel);
        float lastXp = Player.LevelProgressionData.RelativeXp(lastLevel, Player.CurrentXP);
        var steps = new Sequence(this);
        if (lastLevel == shownLevel && lastXp == shownXp)
            return animation = steps;

        var bar = readout.LevelProgress.Object;
        steps.Append(Swell(bar, introPopScale, introPopDuration, Ease.OutBack, Ease.OutCubic));
        for (var level = shownLevel; level < lastLevel; level++)
        {
            AppendStretch(steps, level, Player.LevelProgressionData.XpSpan(level));
            steps.Append(Punch(readout.CurrentLevelText, levelUpPunchScale))
                .Join(Punch(readout.TargetLevelText, levelUpPunchScale * NextLevelPunchShare));
        }
        AppendStretch(steps, lastLevel, lastXp);
        return animation = steps
            .Call(() => Show(lastLevel, lastXp))
            .Call(() => Filled?.Invoke(firstLevel, lastLevel))
            .Call(() => After(TourNoticeSeconds, () => IGuidedTour.ReportDeed(TourKeys.Leveling)).Unscaled())
            .WhileActive();
    }

    /// <summary>Shows at once where the bar is filling to.</summary>
    public void FinishAnimation() => animation?.Kill(complete: true);

    protected override void OnStart() => ApplyPresentationBaselineIfPending();

    void AppendStretch(Sequence steps, int level, float toXp)
    {
        var fromXp = level == shownLevel ? shownXp : 0;
        if (fromXp >= toXp)
            return;
        var filling = Tween.Value(this, fromXp, toXp, progressSegmentDuration, xp => Show(level, xp));
        steps.Append(filling.Eased(progressEase)).Call(PulseXpText);
    }

    void PulseXpText()
    {
        pulse?.Kill(complete: true);
        pulse = Swell(readout.XpText.Object, xpTextPulseScale, xpTextPulseDuration, Ease.OutCubic, Ease.InCubic);
    }

    Tween Punch(Label label, float strength) =>
        label.Object.TweenPunchScale(new Vector3(strength), levelUpPunchDuration);

    Sequence Swell(SceneObject thing, float scale, float seconds, Ease up, Ease down) => new Sequence(this)
        .Append(thing.TweenScale(scale, seconds / 2).Eased(up))
        .Append(thing.TweenScale(1, seconds / 2).Eased(down));

    void Show(int level, float xpInLevel)
    {
        (shownLevel, shownXp) = (level, xpInLevel);
        readout.Show(level, xpInLevel);
        levelTitleText.Text = Player.GetLevelTitle(level);
    }
}
