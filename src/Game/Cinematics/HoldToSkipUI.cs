using Engine.Interface;

namespace Sunmerra.Cinematics;

/// <summary>
/// The control that skips a cinematic: held down with the pointer or with Space. It runs in real time.
/// </summary>
public sealed class HoldToSkipUI : Component
{
    const Key SkipKey = Key.Space;
    const float DrainSpeed = 2;

    /// <summary>Seconds for which the pointer may lie still in the picture before it goes.</summary>
    const float PointerSeconds = 1.5f;

    /// <summary>Seconds before it can be seen and used.</summary>
    [Authored(Min = 0)] float showDelay = 2;

    /// <summary>Seconds for which it must be held.</summary>
    [Authored(Min = 0)] float holdDuration = 1;

    /// <summary>Seconds in which it fades after a skip.</summary>
    [Authored(Min = 0)] float fadeOutDuration = 0.35f;

    /// <summary>Whether one press skips, without a bar.</summary>
    [Authored] bool isTapToSkip;

    [Child(".")] Element control = null!;
    [Child(".")] Group contentGroup = null!;
    [Child("Fill")] Image fillImage = null!;

    float elapsed, pointerRest;
    bool isHeldByPointer, isConsumed;

    /// <summary>Raised once for each control that the player uses.</summary>
    public static Signal OnSkipRequested => World.Local<Requests>().Skip;

    /// <summary>Seconds held so far. Letting go drains them twice as fast as they came.</summary>
    public float Progress { get; private set; }

    bool IsUsable => elapsed >= showDelay && !isConsumed;

    /// <summary>Skips, unless this control has already done so.</summary>
    public void RequestSkip()
    {
        if (isConsumed) return;
        (isConsumed, fillImage.Amount) = (true, 1);
        (contentGroup.Interactable, contentGroup.BlocksInput) = (false, false);
        var fade = contentGroup.TweenAlpha(0, fadeOutDuration).Eased(Ease.OutQuad).Unscaled();
        WhileEnabled.Add(() => fade.Kill());
        OnSkipRequested.Raise();
    }

    protected override void OnCreate()
    {
        control.Pressed += _ => Press();
        control.Released += _ => isHeldByPointer = false;
    }

    protected override void OnEnable()
    {
        (elapsed, Progress, isHeldByPointer, isConsumed) = (0, 0, false, false);
        fillImage.Amount = 0;
        fillImage.Object.SetActive(!isTapToSkip);
        contentGroup.SetActive(false);
        pointerRest = PointerSeconds;
        WhileEnabled.Add(() => Input.HidesPointer = false);
    }

    protected override void Step()
    {
        elapsed += Clock.UnscaledDelta;
        pointerRest = Input.Pointer.Delta == Vector2.Zero ? pointerRest + Clock.UnscaledDelta : 0;
        Input.HidesPointer = pointerRest >= PointerSeconds;
        if (!IsUsable) return;
        if (contentGroup.Alpha < 1) contentGroup.SetActive(true);

        // Also if it has been down since before the control appeared: what else would it ask for?
        if (!isTapToSkip) Fill(isHeldByPointer || Input.IsDown(SkipKey));
        else if (Input.WasPressed(SkipKey)) RequestSkip();
    }

    void Press()
    {
        if (!IsUsable) return;
        if (isTapToSkip) RequestSkip();
        else isHeldByPointer = true;
    }

    void Fill(bool isHeld)
    {
        Progress = Math.Clamp(Progress + Clock.UnscaledDelta * (isHeld ? 1 : -DrainSpeed), 0, holdDuration);
        if (isHeld && Progress >= holdDuration) RequestSkip();
        else if (holdDuration > 0) fillImage.Amount = Progress / holdDuration;
    }

    sealed class Requests
    {
        public Signal Skip { get; } = new();
    }
}
