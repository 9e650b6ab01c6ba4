using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>A place for the food trolley, which can be used again and again.</summary>
public abstract class CartParkingArea : ReleaseAreaGrid
{
    public override void Initialize()
    {
        ClearOccupancyForReuse();
        base.Initialize();
        WillSkipFirst = false;
    }

    public override void Dispose()
    {
        DisableIndicator();
        SetShapeEnabled(false);
        ClearOccupancyForReuse();
        (IsArmed, WillSkipFirst) = (false, false);
    }
}

/// <summary>Where the trolley is wheeled to from its home.</summary>
public sealed class CartReleaseArea : CartParkingArea;

/// <summary>Where the pushed trolley is parked.</summary>
public sealed class CartPushableReleaseArea : CartParkingArea;
