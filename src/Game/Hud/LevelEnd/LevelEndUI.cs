using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>
/// The screen that closes a flight. Everything but the payment is settled the moment it opens; what follows is
/// only a presentation, which a click can finish.
/// </summary>
public sealed class LevelEndUI : LocalSingleton<LevelEndUI>
{
    /// <summary>Seconds that the buttons stay locked after a hurried end.</summary>
    const float UnseenSeconds = 0.5f;

    /// <summary>Seconds in which the screen fades in.</summary>
    [Authored(Min = 0)] float panelFadeDuration = 0.3f;

    /// <summary>Seconds before the first row.</summary>
    [Authored(Min = 0)] float sequenceInitialDelay = 0.12f;

    /// <summary>Seconds after the satisfaction rows.</summary>
    [Authored(Min = 0)] float delayAfterSatisfaction = 0.5f;

    /// <summary>Seconds in which the header counts to the experience granted.</summary>
    [Authored(Min = 0)] float satisfactionScoreRevealDuration = 0.6f;

    /// <summary>Seconds from the start of that count to the tip.</summary>
    [Authored(Min = 0)] float delayAfterSatisfactionScoreReveal = 0.65f;

    /// <summary>Seconds after the tip's count.</summary>
    [Authored(Min = 0)] float delayAfterTip = 0.35f;

    /// <summary>Seconds after the earnings are counted.</summary>
    [Authored(Min = 0)] float delayAfterEarnings = 0.5f;

    /// <summary>Further seconds before the buttons work.</summary>
    [Authored(Min = 0)] float delayBeforeButtonsEnable = 0.2f;

    [Child] Group screen = null!;
    [Child] Element hurry = null!;
    [Child] ExperienceHeader experience = null!;
    [Child] ScoreBar scoreBar = null!;
    [Child] SatisfactionList satisfactionList = null!;
    [Child] EarningList earningList = null!;
    [Child] TipAndTotal tipAndTotal = null!;
    [Child] CollectButtons collectButtons = null!;
    [Child("Stage")] GemFillOffer gemFill = null!;

    /// <summary>The flight's money; null until the screen has opened.</summary>
    public LevelEndSettlement? Settlement { get; private set; }

    /// <summary>Whether the player has cut the presentation short.</summary>
    public bool IsHurried { get; private set; }

    /// <summary>Ends the flight that is being played: settles it and shows the result.</summary>
    public void ActivatePanel()
    {
        AddManager.Instance.RewardedPrepare();
        ActivatePanelInternal(applyProgression: true, allowAnyScene: false);
    }

    /// <summary>Opens the screen, once per flight. Testers may open it outside a flight, or without settling.</summary>
    public void ActivatePanelInternal(bool applyProgression, bool allowAnyScene)
    {
        var data = DataManager.Instance;
        if (Settlement is not null || !allowAnyScene && data.GetCurrentSceneType() != ESceneType.GameLevel)
            return;

        // Asked before settling, which moves the flight number on: the first flight has no offer.
        var offersAd = allowAnyScene || data.SceneLevel > 1;
        data.EndLastFlightDurationTimer();
        Settlement = applyProgression ? LevelEndSettlement.Settle(data) : LevelEndSettlement.Preview(data);
        ScoreLossLog.Write(Settlement.Snapshot, data);

        screen.Object.SetActive(true);
        screen.SetActive(true, panelFadeDuration);
        satisfactionList.Build(Settlement.SatisfactionLines);
        earningList.Build(Settlement.Snapshot.EarningLines);
        collectButtons.Prepare(offersAd);
        PlayPanelSequence(Settlement);
    }

    /// <summary>Does ahead, while the scene loads, what would make the screen's first frame stutter.</summary>
    public void PrewarmAtSceneLoad() => FlightEndSummaryTracker.Instance.WarmUp();

    /// <summary>Pays the flight and goes back to the hub. Only the first call does anything.</summary>
    public void PayAndLeave(float multiplier)
    {
        if (Settlement?.TryPay(multiplier) != true)
            return;

        screen.Interactable = false;
        SceneLoadManager.Instance.GoToNextScene();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        hurry.Pressed += _ => Hurry();
    }

    void PlayPanelSequence(LevelEndSettlement settlement)
    {
        var sequence = new Sequence(this);
        var time = sequenceInitialDelay;

        satisfactionList.Schedule(sequence, time, sum => experience.CountTo(sum, satisfactionList.RevealDuration));
        After(0, () => scoreBar.ClimbTo(settlement.ScoreShare, satisfactionList.RevealWindow, Ease.Linear));
        After(satisfactionList.RevealWindow, gemFill.PopIn);
        After(delayAfterSatisfaction, () => experience.CountTo(settlement.GrantedXp, satisfactionScoreRevealDuration));
        After(delayAfterSatisfactionScoreReveal, tipAndTotal.CountMultiplier);

        time += tipAndTotal.MultiplierDuration + delayAfterTip;
        earningList.Schedule(sequence, time);
        After(earningList.RevealWindow, tipAndTotal.CountSubtotal);
        After(tipAndTotal.SubtotalDuration, tipAndTotal.CountBonus);
        After(tipAndTotal.BonusDuration, collectButtons.SlideIn);
        After(delayAfterEarnings + delayBeforeButtonsEnable, EndPresentation);

        void After(float seconds, Action step) => sequence.CallAt(time += seconds, step);
    }

    // Whoever hurried may be about to click once more, and has not seen the buttons yet.
    void EndPresentation()
    {
        hurry.Object.SetActive(false);
        if (IsHurried) collectButtons.After(UnseenSeconds, collectButtons.Unlock);
        else collectButtons.Unlock();
    }

    // Finishing one step starts the counts of the next, so this goes on until nothing moves.
    void Hurry()
    {
        IsHurried = true;
        while (Tween.AnyRunning(this))
            Tween.KillAll(this, complete: true);
    }
}
