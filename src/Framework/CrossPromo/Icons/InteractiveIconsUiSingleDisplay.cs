using Engine.Interface;

namespace Tervani.CrossPromo;

/// <summary>One icon in an image. A tap opens its app's page, and brings the next icon.</summary>
public sealed class InteractiveIconsUiSingleDisplay : Component
{
    [Authored] bool loadAdAtStart = true;

    /// <summary>Of those that start together, the lowest gets the first icon.</summary>
    [Authored] int priority = 1;

    [Authored] Image image = null!;

    [Authored] Group canvasGroup = null!;

    bool forceHide;

    public event Action<InteractiveIconsUiSingleDisplay>? Shown, Hidden;

    public bool IsVisible { get; private set; }

    public InteractiveIcon? Ad { get; private set; }

    public void Show()
    {
        forceHide = false;
        if (Ad is { IsVisible: true }) ChangeVisibility(true);
        else NextAd();
    }

    /// <summary>It stays hidden, whatever icon arrives, until <see cref="Show"/>.</summary>
    public void Hide()
    {
        forceHide = true;
        ChangeVisibility(false);
    }

    public void NextAd()
    {
        // The old one still holds its app while the new one is chosen, so the two differ.
        (var old, Ad) = (Ad, Core.GetService<CrossPromoService>()?.GetAd<InteractiveIcon>());
        old?.Destroy();
        ChangeVisibility(false);
        Ad?.Shown += () => ChangeVisibility(true);
        Ad?.Show();
    }

    public void Unload()
    {
        StopRoutines();
        World.Local<InitQueue>().Remove(this);
        Ad?.Destroy();
        Ad = null;
    }

    protected override void OnCreate() => image.Released += press =>
    {
        if (!press.IsClick) return;
        Ad?.Click();
        NextAd();
    };

    protected override void OnStart()
    {
        ChangeVisibility(false);
        if (!loadAdAtStart) return;
        World.Local<InitQueue>().Add(this);
        Run(InitDequeue());
    }

    protected override void Step() => image.Mirror(Ad);

    protected override void OnDestroy() => Unload();

    /// <summary>Whichever display first finds an icon available serves all that wait.</summary>
    IEnumerator<Wait> InitDequeue()
    {
        var waiting = World.Local<InitQueue>();
        yield return Wait.Until(() => !waiting.Contains(this) || IconViews.IsAnyAvailable());
        if (!waiting.Contains(this)) yield break;
        foreach (var display in waiting.OrderBy(display => display.priority)) display.NextAd();
        waiting.Clear();
    }

    void ChangeVisibility(bool visible)
    {
        image.Mirror(Ad);
        canvasGroup.SetActive(IsVisible = visible && !forceHide);
        (IsVisible ? Shown : Hidden)?.Invoke(this);
    }

    sealed class InitQueue : List<InteractiveIconsUiSingleDisplay>;
}
