/*
 * Puts a city's picture on one renderer. At the start it reads the flight's route, notes the
 * target and loads both cities' pictures before it shows one; the landing event then switches to
 * the target. Both paths end in Apply, which copes with a missing picture.
 */
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>The skyline behind the windows: the route's origin, and from the landing on its destination.</summary>
public sealed class PanaromicController : Component
{
    const string Folder = "Panoramics/", NamePrefix = "T_Bg_";

    /// <summary>What shows the panorama.</summary>
    [Authored] MeshRenderer targetRenderer = null!;

    /// <summary>Shown for a city that has none.</summary>
    [Authored] Texture? fallbackPanoramic;

    /// <summary>
    /// Null until OnStart finds a valid route; until then a landing event changes nothing.
    /// </summary>
    FlightDestination? arrivalCity;

    /// <summary>The picture of a city, if it has one.</summary>
    public static Texture? PanoramaOf(FlightDestination city) => Content.FindFile<Texture>(FileOf(city));

    /// <summary>Shows a city.</summary>
    public void Apply(FlightDestination city)
    {
        var own = PanoramaOf(city);
        if (own is null)
        {
            Log.Warning(fallbackPanoramic is null
                ? $"[Panaromic] no texture and no fallback for {city}; keeping the current image."
                : $"[Panaromic] {NamePrefix}{city} not found; using the fallback. "
                    + "The file name must match the city name exactly.");
        }
        // The last choice puts back what is already there, so a missing picture does not blank the
        // renderer.
        targetRenderer.Texture = own ?? fallbackPanoramic ?? targetRenderer.Texture;
    }

    protected override void OnEnable() =>
        EventManager.Subscribe(Consts.EventNames.LandingStarted, ShowArrival, WhileEnabled);

    protected override void OnStart()
    {
        if (DataManager.Instance.GetCurrentFlightRoute() is not { IsValid: true } route) return;
        arrivalCity = route.Target;
        Show(route).Forget();
    }

    static string FileOf(FlightDestination city) => $"{Folder}{NamePrefix}{city}";

    async Task Show(FlightRouteInfo route)
    {
        await Content.Preload<Texture>(FileOf(route.Origin));
        await Content.Preload<Texture>(FileOf(route.Target));
        // Landing may begin while the pictures load, so the phase is read only now; read earlier,
        // it could put the origin over the arrival picture that ShowArrival had set.
        if (this.IsAlive()) Apply(DataManager.Instance.LandingPhaseStarted ? route.Target : route.Origin);
    }

    void ShowArrival()
    {
        if (arrivalCity is { } city) Apply(city);
    }
}
