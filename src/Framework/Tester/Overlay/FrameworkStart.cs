namespace Tervani.Tester;

/// <summary>For services with work that must wait until all the others have started too.</summary>
static class FrameworkStart
{
    /// <summary>Begins the work then, unless the scope ends first; its token ends with the scope.</summary>
    public static void Then(Scope running, Func<CancellationToken, Task> work)
    {
        var life = CancellationTokenSource.CreateLinkedTokenSource(World.Current.Lifetime);
        running.Add(life).Add(life.Cancel).Add(() => Core.InitializationSucceeded -= Begin);
        if (Core.IsInitialized)
            Begin();
        else
            Core.InitializationSucceeded += Begin;

        void Begin() => work(life.Token).Forget();
    }
}
