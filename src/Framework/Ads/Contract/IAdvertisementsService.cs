namespace Tervani.Ads;

/// <summary>The one way to ads.</summary>
/// <remarks>
/// It must not become an identifying type: this service and the revenue service each declare to start after the other,
/// which is no cycle only while one of the two cannot be named.
/// </remarks>
public interface IAdvertisementsService : ICoreService
{
    /// <summary>Hears every impression that the mediation reports.</summary>
    Action<IAdImpressionInfo>? AdImpression { get; set; }

    /// <summary>Hears true when a full-screen ad begins, and false when one has ended.</summary>
    Action<bool>? FullscreenAdShown { get; set; }

    /// <summary>The controller of a format, or null. Asking starts the service if its turn has not come yet.</summary>
    IAdUnitController<T>? GetAdUnitController<T>() where T : IAdResult;

    /// <inheritdoc cref="GetAdUnitController{T}"/>
    IAdUnitController<T>? GetController<T>() where T : IAdResult;
}
