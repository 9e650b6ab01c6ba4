namespace Sunmerra.Interaction;

/// <summary>The button that takes, pushes, collects or uses the target. It shows only while that would work.</summary>
public sealed class HoldButton : Component
{
    /// <summary>What is seen of it.</summary>
    [Authored] ActionPrompt prompt = null!;

    (BaseObject? Target, EInteractionText? Text, bool CanBegin) shown;

    /// <summary>Raised with the target and whether the button shows, whenever either changes.</summary>
    public event Action<BaseObject?, bool>? VisibilityChanged;

    /// <summary>Keeps it on screen as it is, for a tutorial that points at it.</summary>
    public bool IsPinned { get; set; }

    /// <summary>Does what a click or its key does.</summary>
    public void OnPressed() => Interactor.Instance.BeginHold();

    protected override void OnCreate()
    {
        prompt.Button.Clicked.Listen(WhileAlive, OnPressed);
        prompt.Show(false);
    }

    // Tasks arm and disarm a target under a resting crosshair without any notice, so the state is compared each frame.
    protected override void Step()
    {
        Interactor hands = Interactor.Instance;
        var now = (hands.Current, hands.Current?.InteractionText, hands.CanBeginHold);
        if (now != shown && !IsPinned)
        {
            shown = now;
            if (shown is { Target: { } target, CanBegin: true })
                prompt.Describe(target.GetInteractionText(), BaseObject.ResolveInteractionHoldIcon(target));
            prompt.Show(shown.CanBegin);
            VisibilityChanged?.Invoke(shown.Target, shown.CanBegin);
        }
        if (prompt.WasKeyPressed) OnPressed();
    }
}
