namespace Engine.Interface;

/// <summary>
/// Marks a panel that has the player's attention while it is shown and blocks input: it frees the pointer,
/// keeps the keyboard's focus inside, and hears Escape when it is the topmost.
/// </summary>
public sealed class Modal : Component
{
    /// <summary>Whether nothing but the screens hears of keys and pointer meanwhile, locked or not.</summary>
    [Authored] public bool Deafens { get; private set; }

    /// <summary>Where the keyboard starts; a popup that spends names its refusal.</summary>
    [Authored] public Control? First { get; set; }

    /// <summary>Escape was pressed. It may close, but must never buy, claim or skip.</summary>
    [Authored] public Signal Escaped { get; } = new();

    /// <summary>Where the keyboard's focus stays, if not in the panel itself: what a spotlight lets through.</summary>
    public Element? KeyboardArea { get; set; }

    /// <summary>Whether it holds the player now.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The greatest lies on top: by its canvas's order, then by when it opened or rose.</summary>
    internal (int Order, int Frame) Rank { get; private set; }

    protected override void OnEnable() => World.Local<InterfaceSystem>().Add(this, WhileEnabled);

    protected override void OnDisable() => SetOpen(false);

    /// <summary>Puts it on top of those that opened before now.</summary>
    public void Rise() => Rank = (Object.GetInParents<Canvas>()?.Order ?? 0, Clock.Frame);

    internal void Update() => SetOpen(GroupState.Of(Object) is { Alpha: > 0, BlocksInput: true });

    void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;
        IsOpen = isOpen;
        Rise();
        if (isOpen)
            InputLocks.Take(this, Controls.All);
        else
            InputLocks.Release(this);
    }
}
