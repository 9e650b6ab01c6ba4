using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>
/// Ends at once, and has the food trolleys put home at the first moment at which nobody would see it.
/// </summary>
public sealed class ReturnCartToFrontTask : InstantTask
{
    const string LogTag = "[ReturnCartToFront]";

    /// <summary>Seconds between two looks at the view.</summary>
    [Authored(Min = 0)] float checkIntervalSeconds = 0.15f;

    /// <summary>The share of the screen around it that still counts as seen.</summary>
    [Authored] float viewportPadding = 0.15f;

    /// <summary>How many looks in a row must find nothing in view.</summary>
    [Authored(Min = 1)] int consecutiveHiddenChecksRequired = 1;

    public override void ForceComplete()
    {
        World.Local<Errand>().Number++;
        Log.Warning($"{LogTag} Forced: the carts are put home at once.");
        FoodCartHoldableObject.ReturnAllToFrontHome();
    }

    protected override void Run(TaskRunner runner)
    {
        var away = ObjectManager.Instance.GetObjectsOfType<FoodCartHoldableObject>()
            .FindAll(cart => cart.Object.IsActive && !cart.IsAtFrontHome);
        Log.Debug($"{LogTag} {away.Count} away from home.");
        if (away.Count > 0) ReturnUnseen(away, away[0].Lifetime).Forget();
    }

    async Task ReturnUnseen(List<FoodCartHoldableObject> carts, CancellationToken token)
    {
        var errand = World.Local<Errand>();
        int number = ++errand.Number;
        int hiddenChecks = 0;
        // Whoever takes a trolley for the next round before it has gone must not lose it in the middle of that.
        while (number == errand.Number && !carts.Exists(cart => cart.IsHeld))
        {
            hiddenChecks = carts.Exists(IsInView) ? 0 : hiddenChecks + 1;
            if (hiddenChecks >= consecutiveHiddenChecksRequired)
            {
                Log.Debug($"{LogTag} home-hidden-stable x{hiddenChecks}");
                FoodCartHoldableObject.ReturnAllToFrontHome();
                return;
            }
            await Wait.Seconds(checkIntervalSeconds, token);
        }
        Log.Debug($"{LogTag} superseded");
    }

    /// <summary>
    /// It must neither appear nor vanish before the player's eyes, and its top is seen before its wheels.
    /// </summary>
    bool IsInView(FoodCartHoldableObject cart) => cart.IsAlive()
        && (IsOnScreen(cart.FrontHomePosition) || IsOnScreen(cart.FrontHomePosition + Vector3.UnitY)
            || IsOnScreen(cart.Object.Position) || IsOnScreen(cart.Object.Position + Vector3.UnitY));

    bool IsOnScreen(Vector3 place) => Camera.Main?.IsOnScreen(place, viewportPadding) ?? false;

    /// <summary>Counts the waits; only the latest may move the trolleys.</summary>
    sealed class Errand
    {
        public int Number { get; set; }
    }
}
