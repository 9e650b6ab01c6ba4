using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>
/// The clock of an emergency. It runs while its object is active, except under an ad or the shop. A kind says what a
/// timeout means, and hears the outcome from its first showing on, shown or not.
/// </summary>
public abstract class CountdownBase : Component
{
    /// <summary>Real seconds for which an outcome stays on the screen.</summary>
    protected const float LongLook = 3, ShortLook = 1, Glimpse = 0.25f;

    const float AppearSeconds = 0.35f, BeatSeconds = 0.4f, BeatScale = 1.1f;

    static readonly Color Won = Color.Hex(0x3DF29E), Lost = Color.Hex(0xFF4A3A);

    static readonly IReadOnlyList<(string Opened, string Closed)> Overlays =
    [
        (Consts.EventNames.RewardedAdOpened, Consts.EventNames.RewardedAdClosed),
        (Consts.EventNames.InterstitialOpened, Consts.EventNames.InterstitialClosed),
        (Consts.EventNames.StoreOpened, Consts.EventNames.StoreClosed),
    ];

    /// <summary>The last so many seconds tick and throb.</summary>
    [Authored(Min = 0)] int urgentSeconds = 8;

    [Child] Label countdownText = null!;
    [Child] Bar timeLeft = null!;

    float remainingSeconds;
    int shownSeconds, pauseCount;
    bool isRunning, isDecided;

    /// <summary>Seconds that the player has.</summary>
    [Authored(Min = 1)] public float CountdownDuration { get; private set; } = 30;

    /// <summary>Whether the reward of this placement is a piece of emergency equipment.</summary>
    public static bool IsEmergencyAdPlacement(string? placement) =>
        placement is Consts.RewardedNames.VomitBagRewardedPlacement
            or Consts.RewardedNames.FireExtinguishRewardedPlacement
            or Consts.RewardedNames.FirstAidKitRewardedPlacement;

    public float GetRemainingSeconds() => remainingSeconds;

    /// <summary>Begins with the full time, whatever was left.</summary>
    public void StartCountdown()
    {
        (isRunning, isDecided) = (true, false);
        Show(CountdownDuration);
    }

    /// <summary>Begins again with the full time, unless it is hidden.</summary>
    public void ResetCountdown()
    {
        if (IsActive) StartCountdown();
    }

    /// <summary>Stops the clock where it stands; it will not time out.</summary>
    public void KillCountdown() => isRunning = false;

    /// <summary>Holds the clock until there has been a <see cref="ResumeCountdown"/> for each such call.</summary>
    public void PauseCountdown() => pauseCount++;

    public void ResumeCountdown() => pauseCount = Math.Max(0, pauseCount - 1);

    /// <summary>Hides it after so many real seconds.</summary>
    public void ScheduleHide(float seconds)
    {
        if (IsActive) After(seconds, () => Object.SetActive(false)).Unscaled();
    }

    /// <summary>Stops the clock in the colour of the outcome, and hides it a little later.</summary>
    protected void StopCountdown(bool isWon, float hideAfter)
    {
        KillCountdown();
        if (!isDecided) (isWon ? ESoundType.TaskCompleted2 : ESoundType.Missed).Play();
        isDecided = true;
        countdownText.Color = isWon ? Won : Lost;
        ScheduleHide(hideAfter);
    }

    /// <summary>Scores the emergency, or charges for it.</summary>
    protected static void Book(SatisfactionType type, bool isWon)
    {
        if (isWon) FlightScore.Current.Add(type);
        FlightScore.Current.StopExpecting(type, chargeMissing: !isWon);
    }

    /// <summary>Whether news of a failure is meant for this clock. News that names nobody is meant for all.</summary>
    protected static bool Concerns<T>(T? own, T? named) where T : class => own is null || named is null || own == named;

    protected abstract void OnTimeout();

    protected override void OnEnable()
    {
        IEmergencyDisplay.Current?.NotifyCountdownVisibility(true);
        StartCountdown();
        ESoundType.CabinAlert.Play();
        Swell(from: 0.4f, AppearSeconds, Ease.OutBack);
        foreach (var (opened, closed) in Overlays)
        {
            EventManager.Subscribe(opened, PauseCountdown, WhileEnabled);
            EventManager.Subscribe(closed, ResumeCountdown, WhileEnabled);
        }

        EventManager.Subscribe(Consts.EventNames.EmergencyCountdownReset, ResetCountdown, WhileEnabled);
        EventManager.Subscribe<RewardedAdSuccess>(reward =>
        {
            if (IsEmergencyAdPlacement(reward.RewardedName)) StartCountdown();
        }, WhileEnabled);
    }

    /// <summary>Overrides call this too.</summary>
    protected override void OnDisable()
    {
        (pauseCount, isRunning) = (0, false);
        IEmergencyDisplay.Current?.NotifyCountdownVisibility(false);
    }

    protected override void Step()
    {
        if (!isRunning || pauseCount > 0) return;
        Show(MathF.Max(0, remainingSeconds - Clock.Delta));
        if (remainingSeconds > 0) return;
        isRunning = false;
        OnTimeout();
    }

    void Show(float seconds)
    {
        remainingSeconds = seconds;
        timeLeft.Value = seconds / CountdownDuration;
        int whole = (int)MathF.Ceiling(seconds);
        if (whole == shownSeconds) return;
        shownSeconds = whole;
        countdownText.Text = $"00:{whole:00}";
        if (whole > urgentSeconds) return;
        ESoundType.DigitalClick2.Play();
        Swell(from: BeatScale, BeatSeconds, Ease.OutCubic);
    }

    void Swell(float from, float seconds, Ease ease)
    {
        Object.LocalScale = new(from);
        Object.TweenScale(1, seconds).Eased(ease).Unscaled();
    }
}
