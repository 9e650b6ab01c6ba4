using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Everybody stops drinking, and eating too. Nobody does so by themselves.</summary>
public sealed class EndDrinkTask : InstantTask
{
    protected override void Run(TaskRunner runner)
    {
        NpcSpawner.Instance.EndDrink();
        NpcSpawner.Instance.EndFood();
    }
}

/// <summary>Everybody stops eating.</summary>
public sealed class EndFoodTask : InstantTask
{
    protected override void Run(TaskRunner runner) => NpcSpawner.Instance.EndFood();
}

/// <summary>Five seconds from now everybody puts away what they asked for. The flow doesn't wait for it.</summary>
public sealed class EndSpecialsTask : InstantTask
{
    const float Seconds = 5;

    protected override void Run(TaskRunner runner) => EndLater(runner.FlowLifetime).Forget();

    static async Task EndLater(CancellationToken flow)
    {
        await Wait.Seconds(Seconds, flow);
        NpcSpawner.Instance.EndSpecialRequests();
    }
}
