using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>How every panel and popup opens and closes: by a fade, or by a popup that springs up like jelly.</summary>
public sealed class PanelOpenCloseAnimator : Component
{
    /// <summary>How many times faster the backdrop fades, so that two screens never show through each other.</summary>
    const float BackdropLead = 5;

    /// <summary>Activated on opening and deactivated on closing; its own object unless given.</summary>
    [Authored] SceneObject? panelRoot;

    /// <summary>The panel's opacity and input; the group on the panel's root unless given.</summary>
    [Authored] Group? canvasGroup;

    /// <summary>Seconds of fading in. A jelly takes at least half a second.</summary>
    [Authored] float openDuration = 0.2f;

    /// <summary>Seconds of fading out.</summary>
    [Authored] float closeDuration = 0.2f;

    /// <summary>Whether the panel's root is deactivated once it has closed.</summary>
    [Authored] bool deactivateOnClose = true;

    /// <summary>Closes the panel. So does Escape then, unless the panel's modal is wired to something else.</summary>
    [Authored] Button? closeButton;

    /// <summary>What hides all behind the panel; it comes before the rest and goes after it.</summary>
    [Authored] Element? backdrop;

    /// <summary>Whether the popup springs instead of the panel fading.</summary>
    [Authored] bool jelly;

    /// <summary>What the jelly scales; the background behind it is left alone.</summary>
    [Authored] Element? popupRoot;

    Tween? animation;
    Jelly? spring;

    /// <summary>An opening has finished.</summary>
    public event Action? Opened;

    /// <summary>An animated closing has begun.</summary>
    public event Action? Closing;

    /// <summary>The panel has closed, with or without its animation.</summary>
    public event Action? Closed;

    /// <summary>As <see cref="Opened"/>, for content to wire.</summary>
    [Authored] public Signal PanelIsOpened { get; } = new();

    /// <summary>An animated closing has finished; for content to wire.</summary>
    [Authored] public Signal PanelIsClosed { get; } = new();

    /// <summary>From the end of opening to the start of closing.</summary>
    public bool IsOpen => Root.IsActive && Group is { Alpha: > 0, Interactable: true };

    public bool UsesJelly => jelly && popupRoot is not null;

    static OpenPanels Registry => World.Local<OpenPanels>();

    SceneObject Root => panelRoot ?? Object;

    Group Group => canvasGroup ??= Root.Get<Group>() ?? Root.Add<Group>();

    Jelly? Spring => UsesJelly ? spring ??= new Jelly(popupRoot!.Object) : null;

    /// <summary>Closes every open panel at once, except the one to spare.</summary>
    public static void CloseAllOpenImmediate(PanelOpenCloseAnimator? spared = null)
    {
        foreach (var panel in Enumerable.Reverse(Registry).ToList())
            if (panel != spared && Registry.Contains(panel)) panel.CloseImmediate();
    }

    public void Open()
    {
        IPlayerRecord.Current?.SavePlayerData();
        var wasMoving = animation is { IsRunning: true };
        var fromAlpha = Root.IsActiveSelf ? Maths.Clamp01(Group.Alpha) : 0;
        animation?.Kill();
        Root.SetActive(true);
        Object.SetActive(true);
        if (!Object.IsActive) return;

        if (!Registry.Contains(this)) Registry.Add(this);
        (Group.Alpha, Group.BlocksInput, Group.Interactable) = (UsesJelly ? 1 : fromAlpha, true, false);
        Play(Spring?.Open(this, openDuration, wasMoving) ?? Fade(1, openDuration), FinishOpening);
    }

    /// <summary>Opens it in front of its siblings, as a popup must that several screens share.</summary>
    public void OpenInFront()
    {
        Root.SiblingIndex = int.MaxValue;
        Root.Get<Modal>()?.Rise();
        Open();
    }

    public void Close()
    {
        Registry.Remove(this);
        animation?.Kill();
        IPlayerRecord.Current?.SavePlayerData();
        (Group.Alpha, Group.BlocksInput, Group.Interactable) = (Maths.Clamp01(Group.Alpha), false, false);
        if (Object.IsActive) Play(Spring?.Close(this, closeDuration) ?? Fade(0, closeDuration), FinishClosing);
        Closing?.Invoke();
    }

    /// <summary>Closes without animation and without saving.</summary>
    public void CloseImmediate()
    {
        Registry.Remove(this);
        animation?.Kill();
        Hide();
        Closed?.Invoke();
    }

    protected override void OnCreate()
    {
        if (closeButton is null) return;
        closeButton.Clicked.Listen(WhileAlive, Close);
        if (Root.Get<Modal>() is { Escaped.IsHeard: false } modal) modal.Escaped.Listen(WhileAlive, Close);
    }

    protected override void OnDisable()
    {
        Registry.Remove(this);
        animation?.Kill();
        Spring?.Rest();
        if (Group.Alpha > 0.01f) Group.Interactable = Group.BlocksInput = false;
    }

    void Play(Tween tween, Action finish) => (animation = tween).Unscaled().OnComplete(finish);

    Tween Fade(float to, float seconds) => Tween.Value(this, Group.Alpha, to, seconds, alpha =>
    {
        Group.Alpha = alpha;
        if (alpha > 0) backdrop?.Tint = Color.White with { A = Math.Min(1, alpha * BackdropLead) / alpha };
    });

    void FinishOpening()
    {
        Spring?.Rest();
        Group.Interactable = Group.BlocksInput = true;
        PanelIsOpened.Raise();
        Opened?.Invoke();
    }

    void FinishClosing()
    {
        Hide();
        PanelIsClosed.Raise();
        Closed?.Invoke();
    }

    void Hide()
    {
        Group.SetActive(false);
        Spring?.Rest();
        if (deactivateOnClose) Root.SetActive(false);
    }

    sealed class OpenPanels : List<PanelOpenCloseAnimator>;
}
