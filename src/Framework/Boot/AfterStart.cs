namespace Tervani;

/// <summary>Puts work off until all services have started.</summary>
public static class AfterStart
{
    /// <summary>Runs it once: now if they have, else when they do, unless the scope has ended by then.</summary>
    public static void Run(Action work, Scope? scope = null)
    {
        if (Core.IsInitialized)
        {
            work();
            return;
        }
        Core.InitializationSucceeded += RunOnce;
        scope?.Add(() => Core.InitializationSucceeded -= RunOnce);

        void RunOnce()
        {
            Core.InitializationSucceeded -= RunOnce;
            work();
        }
    }

    /// <summary>The same for work that takes time. Its token ends with the scope.</summary>
    public static void Run(Func<CancellationToken, Task> work, Scope scope)
    {
        var life = CancellationTokenSource.CreateLinkedTokenSource(World.Current.Lifetime);
        scope.Add(life).Add(life.Cancel);
        Run(() => work(life.Token).Forget(), scope);
    }
}
