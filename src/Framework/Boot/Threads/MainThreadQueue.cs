namespace Tervani;

/// <summary>Calls that wait for the main thread. Any thread may add to it.</summary>
sealed class MainThreadQueue : WorldSystem
{
    readonly Lock gate = new();
    List<Action> waiting = [];

    public override Phase Phase => Phase.Input;

    public bool WasDrained { get; private set; }

    public void Add(Action call)
    {
        lock (gate) waiting.Add(call);
    }

    public void Remove(Action call)
    {
        lock (gate) waiting.Remove(call);
    }

    /// <summary>Makes the calls that wait now. One that fails is logged; one that is added meanwhile waits.</summary>
    public void Drain()
    {
        WasDrained = true;
        List<Action> due;
        lock (gate)
        {
            if (waiting.Count == 0) return;
            (due, waiting) = (waiting, []);
        }
        foreach (var call in due) Engine.Log.Guard(call);
    }

    /// <summary>Under a dialog or an ad the frame host stands still, and yet their answers must arrive.</summary>
    public override void Step()
    {
        if (World.Current.IsSuspended) Drain();
    }
}
