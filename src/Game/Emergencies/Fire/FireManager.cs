using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Lets the cabin's fire areas burn in turn.</summary>
public sealed class FireManager : LocalSingleton<FireManager>
{
    /// <summary>The areas, in their order. Without any, those of the scene in an order left to chance.</summary>
    [Authored] List<FireArea> fireAreas = [];

    int nextFireIndex;

    /// <summary>Ignites the area whose turn it is, and answers it.</summary>
    /// <param name="chain">The chain of tasks that deals with it.</param>
    public FireArea? StartNextFire(string chain = "")
    {
        if (fireAreas.Count == 0) Chance.Shuffle(fireAreas = World.All<FireArea>());
        var left = fireAreas.FindAll(area => area.IsAlive());
        if (left.Count == 0)
        {
            Log.Warning(fireAreas.Count == 0
                ? "FireManager: No FireArea found in scene!"
                : "FireManager: No valid FireArea found (all may be destroyed)!");
            return null;
        }

        var next = left[nextFireIndex++ % left.Count];
        next.StartFire(chain);
        return next;
    }
}

/// <summary>What those who look after nervous passengers know of fires.</summary>
public static class WithFires
{
    extension(NervousPassengerService)
    {
        /// <summary>Whether anything in the cabin is burning.</summary>
        public static bool IsAnyFireActive() => World.All<FireArea>().Exists(area => area.IsOnFire);
    }
}
