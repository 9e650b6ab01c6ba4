using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>Fills a ring while a button is kept down. Letting go keeps what was reached.</summary>
public sealed class HoldProgressBehavior : Component
{
    const float LeastDuration = 0.1f;

    /// <summary>The ring.</summary>
    [Authored] Image? progressFillImage;

    /// <summary>Run only while the target is one that asks for a held button.</summary>
    [Authored] bool requireHoldToInteractTarget;

    /// <summary>Take the duration from such a target.</summary>
    [Authored] bool useTargetHoldDuration = true;

    /// <summary>Act on the target when the ring is full.</summary>
    [Authored] bool callInteractorBeginHoldOnComplete;

    /// <summary>How the ring fills for such a target; otherwise it fills evenly.</summary>
    [Authored] Ease holdToInteractFillEase = Ease.OutCirc;

    /// <summary>Raised when a press is accepted, when it ends early or is reset, and when the ring is full.</summary>
    public event Action? OnHoldStarted, OnHoldEnded, OnHoldComplete;

    /// <summary>Raised with the progress in every frame of holding.</summary>
    public event Action<float>? OnProgressChanged;

    /// <summary>Raised with the pixels that the mouse has moved right and up, in frames of holding.</summary>
    public event Action<Vector2>? OnPointerDeltaChanged;

    /// <summary>Seconds to fill the ring.</summary>
    [Authored]
    public float HoldDuration
    {
        get;
        set => field = MathF.Max(LeastDuration, value);
    } = 30;

    public bool IsHolding { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float HoldProgress { get; private set; }

    public bool HasPartialProgress => HoldProgress is > 0 and < 1;

    static IHoldToInteract? Target =>
        Interactor.Instance.Current is IHoldToInteract { RequiresHold: true } target ? target : null;

    bool MayRun => !requireHoldToInteractTarget || Target is not null;

    /// <summary>The button goes down.</summary>
    public void Press()
    {
        if (!Enabled || IsHolding || !MayRun) return;
        if (useTargetHoldDuration && Target is { } target) HoldDuration = target.HoldDurationSeconds;
        IsHolding = true;
        OnHoldStarted?.Invoke();
    }

    /// <summary>The button comes up.</summary>
    public void Lift()
    {
        if (!IsHolding) return;
        IsHolding = false;
        OnHoldEnded?.Invoke();
    }

    /// <summary>Ends the press and empties the ring.</summary>
    public void ResetProgress()
    {
        Show(0);
        Lift();
    }

    protected override void Step()
    {
        if (!IsHolding) return;
        Show(Maths.Clamp01(HoldProgress + Clock.Delta / HoldDuration));
        OnProgressChanged?.Invoke(HoldProgress);
        if (Input.Look != Vector2.Zero) OnPointerDeltaChanged?.Invoke(Input.Look * new Vector2(1, -1));
        if (HoldProgress < 1) return;

        IsHolding = false;
        Show(0);
        OnHoldComplete?.Invoke();
        if (callInteractorBeginHoldOnComplete && MayRun) Interactor.Instance.BeginHold();
    }

    void Show(float progress)
    {
        HoldProgress = progress;
        progressFillImage?.Amount = Target is null ? progress : holdToInteractFillEase.At(progress);
    }
}
