namespace Sunmerra.Hub;

/// <summary>The route on a map: its flight takes longer the further it goes, and comes again after a rest.</summary>
public sealed class UIBezierFlightPath : UIFlightBezierRoute
{
    /// <summary>Seconds of the shortest flight.</summary>
    [Authored(Min = 0)] float minFlightDuration = 1.25f;

    /// <summary>Seconds for each unit of the route.</summary>
    [Authored(Min = 0)] float durationPerUnit = 0.004f;

    /// <summary>Real seconds between two flights; below 0 there is only one.</summary>
    [Authored] float loopDelay = 5;

    Tween? rest;

    protected override float FlightDuration => Math.Max(minFlightDuration, PathGraphic.PathLength * durationPerUnit);

    /// <summary>Starts the plane from the beginning.</summary>
    public void PlayFlight()
    {
        if (PathGraphic.Curve is null)
        {
            Log.Warning("UIBezierFlightPath: PlayFlight called without endpoints.");
            return;
        }
        rest?.Kill();
        PlaneIcon.Object.SetActive(true);
        Play().OnComplete(Rest);
    }

    /// <summary>Takes route and plane away.</summary>
    public override void Stop()
    {
        base.Stop();
        rest?.Kill();
        PathGraphic.SetEndpoints(null, null);
        PlaneIcon.Object.SetActive(false);
    }

    void Rest()
    {
        PlaneIcon.Object.SetActive(false);
        if (loopDelay >= 0)
            rest = After(loopDelay, PlayFlight).Unscaled().WhileActive();
    }
}
