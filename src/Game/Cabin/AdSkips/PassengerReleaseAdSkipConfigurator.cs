using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>Arms a drop point that a passenger stands in for, with or without its offer.</summary>
public static class PassengerReleaseAdSkipConfigurator
{
    /// <summary>The point itself stays unmarked: it is the passenger whom the player looks for.</summary>
    public static void ConfigurePassengerReleaseForAd(ReleaseAreaGrid? grid, bool requiresAd)
    {
        if (!grid.IsAlive()) return;
        grid.Initialize();
        grid.DisableIndicator();
        grid.Object.Get<Shape>()?.Enabled = true;
        (grid as AdSkipReleaseArea)?.SetAdSkipOfferActive(requiresAd);
    }

    // Nothing here calls what follows.

    /// <summary>Takes the offer away.</summary>
    public static void DismissAdSkipOffer(ReleaseAreaGrid? grid) => ConfigurePassengerReleaseForAd(grid, false);
}
