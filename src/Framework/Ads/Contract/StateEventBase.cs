namespace Tervani.Ads;

/// <summary>The base of every provider: holds its state and tells of each change.</summary>
public abstract class StateEventBase : IAdState
{
    public AdState State { get; private set; }
    public Action<AdState>? StateChanged { get; set; }

    protected static AdvertisementsConfigNode ConfigNode => AdvertisementsExtensions.ConfigNode;

    string Tag => $"[Advertisements:{GetType().Name}]";

    /// <summary>Stores a state and tells the listeners, also if it is the state that it had.</summary>
    public void SetState(AdState newState)
    {
        if (ConfigNode.debugProviderStateChanges) Trace(newState);
        State = newState;
        try { StateChanged?.Invoke(newState); }
        catch (InvalidOperationException failure) { Log.Error($"{Tag} Exception captured {failure.Message}"); }
    }

    void Trace(AdState newState)
    {
        if (newState is AdState.WillShow or AdState.Showing or AdState.Finished)
            Log.Info($"{Tag} SetState {newState} subscribers={StateChanged?.GetInvocationList().Length ?? 0}");
        Log.Info(newState == State
            ? $"{Tag} Warning, state was already {newState}"
            : $"{Tag} {nameof(SetState)} -> setting state {newState} ");
    }

    // Nothing here calls what follows.

    public void SetStateWithoutNotify(AdState newState)
    {
        Log.Info($"{Tag} : {nameof(SetState)} : {newState}: was {State} [silent state change]");
        State = newState;
    }
}
