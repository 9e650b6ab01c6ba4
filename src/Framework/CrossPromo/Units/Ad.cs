namespace Tervani.CrossPromo;

/// <summary>What every kind of ad has: its events, its description, and one impression.</summary>
public abstract class Ad(CrossPromoService service, AdUnit adUnit, DisplayedAdInfo info) : IAd
{
    bool impressionTracked;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    public virtual IAdInfo DisplayedAdInfo => Info with { };

    public bool IsDestroyed { get; protected internal set; }

    /// <summary>By which a page's events name the ad.</summary>
    internal string Id { get; } = Guid.NewGuid().ToString();

    protected internal DisplayedAdInfo Info { get; set; } = info;

    protected CrossPromoService Service => service;

    protected AdUnit Unit => adUnit;

    public abstract void Show();

    public abstract void Hide();

    public virtual void Destroy() => IsDestroyed = true;

    public virtual void Click() => Follow(service.ExecuteClickAsync(adUnit, Info with { })).Forget();

    public virtual void Impress()
    {
        if (impressionTracked) return;
        impressionTracked = true;

        // An icon's turn ends when it is handed out, so that the one beside it is another.
        service.ExecuteImpression(adUnit, Info with { }, doAdvanceQueue: adUnit != AdUnit.InteractiveIcon);
    }

    public virtual void AddTrackingParam(string key, string? value) => Info.TrackingEvents?.AddParameter(key, value);

    internal void RaiseShown() => Shown?.Invoke();

    internal void RaiseHidden() => Hidden?.Invoke();

    internal void RaiseShowFailed() => ShowFailed?.Invoke();

    internal void RaiseClicked() => Clicked?.Invoke();

    /// <summary>Reports the use of a destroyed ad as a programming error.</summary>
    protected bool CanBeUsed()
    {
        if (!IsDestroyed) return true;
        Exceptions.Throw(new InvalidOperationException(
            "This ad is disposed and should no longer be used. Request new ad through the service."));
        return false;
    }

    /// <summary>Waits for a click. One that was handled is not reported a second time.</summary>
    protected async Task Follow(Task<bool> click)
    {
        try
        {
            Info.AlreadyClicked = await click;
            RaiseClicked();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[CP] Exception during click: {failure}.");
        }
    }
}
