namespace Engine;

/// <summary>The text that was copied last. A window hands it on to the system's clipboard.</summary>
public static class Clipboard
{
    /// <summary>For hosts: a text was copied.</summary>
    public static event Action<string>? Copied
    {
        add => World.Local<State>().Copied += value;
        remove => World.Local<State>().Copied -= value;
    }

    public static string Text
    {
        get => World.Local<State>().Text;
        set
        {
            var state = World.Local<State>();
            state.Text = value;
            state.Copied?.Invoke(value);
        }
    }

    sealed class State
    {
        public string Text = "";
        public Action<string>? Copied;
    }
}
