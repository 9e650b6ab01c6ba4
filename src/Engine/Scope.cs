namespace Engine;

/// <summary>Collects what must be undone and undoes it in reverse. Afterwards it can be used again.</summary>
public sealed class Scope : IDisposable
{
    readonly Stack<Action> undoings = new();

    public Scope Add(Action undo)
    {
        undoings.Push(undo);
        return this;
    }

    public Scope Add(IDisposable resource) => Add(resource.Dispose);

    /// <summary>Runs every undoing, also those behind one that fails.</summary>
    public void Dispose()
    {
        while (undoings.TryPop(out var undo)) Log.Guard(undo);
    }
}
