using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What objects and components have in common: an identity, and a life that ends.</summary>
public abstract class Entity
{
    static int lastId;

    CancellationTokenSource? life;

    /// <summary>How near the end is. Only <see cref="WithParent"/> can be undone, by leaving that parent.</summary>
    internal enum Ending { None, WithParent, Told, UnderWay, Over }

    /// <summary>Never reused in the process.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>Whether it has been told to go at the end of this frame, or is gone.</summary>
    public bool IsDoomed => End > Ending.None;

    /// <summary>Cancelled when this is destroyed: the owner to give to waits.</summary>
    public CancellationToken Lifetime => IsDestroyed ? new(canceled: true) : (life ??= new()).Token;

    /// <summary>An object that is active in the tree, or an enabled component on one.</summary>
    public abstract bool IsActive { get; }

    internal Ending End { get; private set; }

    internal bool IsDestroyed => End == Ending.Over;

    /// <summary>Destroys this at the end of the frame. Until then it stays usable.</summary>
    public void Destroy()
    {
        if (End >= Ending.Told) return;
        Doom(Ending.Told);
        World.Current.Lifecycle.DestroyLater(this);
    }

    internal virtual void Doom(Ending ending) => End = ending > End ? ending : End;

    internal virtual void Reprieve() => End = End == Ending.WithParent ? Ending.None : End;

    internal abstract void DestroyNow();

    private protected void Die()
    {
        End = Ending.Over;
        if (life is not null) Log.Guard(life.Cancel);
    }
}

public static class EntityExtensions
{
    /// <summary>The one test for "still there": neither null nor destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this Entity? entity) => entity is { IsDestroyed: false };

    /// <summary>The entity, or null once it is destroyed; for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? IfAlive<T>(this T? entity) where T : Entity => entity.IsAlive() ? entity : null;
}
