namespace Tervani;

/// <summary>The frame host's foot in the engine: passes its calls on, and drains the main-thread queue.</summary>
sealed class FrameHostComponent : Component
{
    public event Action? Stepped, SteppedLate, Quitting, Disabled;

    public event Action<bool>? PauseChanged, FocusChanged;

    protected override void OnEnable()
    {
        World.Current.PauseChanged += TellPause;
        World.Current.FocusChanged += TellFocus;
        World.Current.Quitting += TellQuit;
    }

    protected override void Step()
    {
        Engine.Log.Guard(Stepped);
        World.Local<MainThreadQueue>().Drain();
    }

    protected override void LateStep() => SteppedLate?.Invoke();

    protected override void OnDisable()
    {
        World.Current.PauseChanged -= TellPause;
        World.Current.FocusChanged -= TellFocus;
        World.Current.Quitting -= TellQuit;
        Disabled?.Invoke();
    }

    // Guarded, or a service that fails here would keep the game from hearing the same news and saving.
    void TellPause(bool isPaused) => Engine.Log.Guard(() => PauseChanged?.Invoke(isPaused));

    void TellFocus(bool hasFocus) => Engine.Log.Guard(() => FocusChanged?.Invoke(hasFocus));

    void TellQuit() => Engine.Log.Guard(Quitting);
}
