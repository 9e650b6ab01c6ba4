namespace Sunmerra.Cabin;

/// <summary>
/// The button that takes, pushes, collects or uses the target. It shows while that would work, or to say what must be
/// done first.
/// </summary>
public sealed class HoldButton : Component
{
    /// <summary>Seconds for which the crosshair rests on a target before what is missing is said: not in passing.</summary>
    const float GlanceSeconds = 0.4f;

    /// <summary>What is seen of it.</summary>
    [Authored] ActionPrompt prompt = null!;

    readonly LastOffer<(bool CanBegin, string? Hint)> lastOffer = new(FindOffer, offer => offer.CanBegin);

    (BaseObject? Target, EInteractionText? Text, bool CanBegin, string? Hint) shown;
    (BaseObject? Target, float Since) rest;

    /// <summary>Raised with the target and whether the button shows, whenever either changes.</summary>
    public event Action<BaseObject?, bool>? VisibilityChanged;

    /// <summary>Keeps it on screen as it is, for a tutorial that points at it.</summary>
    public bool IsPinned { get; set; }

    /// <summary>Does what a click or its key does: nothing while it only says what must be done first.</summary>
    public void OnPressed()
    {
        if (shown.CanBegin || IsPinned) Interactor.Instance.BeginHold();
    }

    protected override void OnCreate()
    {
        prompt.Button.Clicked.Listen(WhileAlive, OnPressed);
        prompt.Show(false);
    }

    // Tasks arm and disarm a target under a resting crosshair without any notice, so the state is compared each frame.
    protected override void Step()
    {
        var (canBegin, hint) = lastOffer.Find(prompt.Key);
        var target = Interactor.Instance.Current;
        if (target != rest.Target) rest = (target, Clock.UnscaledTime);
        bool isGlance = Clock.UnscaledTime < rest.Since + GlanceSeconds;
        var now = (target, target?.InteractionText, canBegin, isGlance ? null : hint);
        if (now != shown && !IsPinned)
        {
            bool isNews = target != shown.Target || canBegin != shown.CanBegin;
            shown = now;
            Present();
            if (isNews) VisibilityChanged?.Invoke(target, canBegin);
        }
        if (prompt.TakeKeyPress()) OnPressed();
    }

    static (bool CanBegin, string? Hint) FindOffer()
    {
        var hands = Interactor.Instance;
        var hint = hands.OfferingTarget is null ? hands.Current?.GetHint() : null;
        return (hands.CanBeginHold && hint is null, hint);
    }

    void Present()
    {
        prompt.Show(shown.CanBegin || shown.Hint is not null);
        if (!prompt.IsShown || shown.Target is not { } target) return;

        var icon = BaseObject.ResolveInteractionHoldIcon(target);
        if (shown.Hint is { } hint) prompt.Explain(hint, icon);
        else prompt.Describe(target.GetInteractionText(), icon);
    }
}
