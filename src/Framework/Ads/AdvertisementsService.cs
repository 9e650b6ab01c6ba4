/*
 * Starts one controller per ad format and connects them to each other and to outside listeners.
 * Initialize finds the formats by reflection, then creates, stores and initializes their
 * controllers in controllerDict, where GetAdUnitController looks them up by result interface. A
 * lookup that comes before Initialize runs it first. RaiseEvent delivers an event to the
 * controllers that handle it, then translates the two full-screen events into a bool for
 * FullscreenAdShown.
 */
using Tervani.Attribution;
using Tervani.Consent;
using Tervani.Revenue;

namespace Tervani.Ads;

/// <summary>Makes one controller for each ad format, and passes the full-screen events between them.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IFrameHostService), typeof(IAttributionService), typeof(IConsentService),
    typeof(IBusinessLogicService), typeof(IUserJourneyService))]
public sealed class AdvertisementsService : IAdvertisementsService
{
    public const string DefaultPlacement = "default";

    const string Name = nameof(AdvertisementsService);

    /// <summary>
    /// Keyed by event class. A null value records that no controller handles the event, so the
    /// search is not repeated.
    /// </summary>
    readonly Dictionary<Type, Action?> adEventDelegates = [];
    OrderedDictionary<Type, IAdUnitControllerBase>? controllerDict;

    public bool IsInitialized { get; private set; }
    public Action<IAdImpressionInfo>? AdImpression { get; set; }
    public Action<bool>? FullscreenAdShown { get; set; }

    /// <summary>The result interfaces that some controller serves: the formats.</summary>
    public static List<Type> GetAdResultTypes() =>
    [
        .. ReflectionUtility.GetInheritingTypes(typeof(IAdResult), includeAbstract: true, includeInterfaces: true)
            .Where(type => type.IsInterface && ControllerTypesOf(type).Count > 0),
    ];

    public void Initialize()
    {
        if (IsInitialized) return;
        var configNode = AdvertisementsExtensions.ConfigNode;
        if (configNode.adUnitConfigs.Count == 0)
        {
            Log.Info($"[{Name}] No ad unit configurations found, creating defaults");
            configNode.InitializeTypes();
        }

        // Assigned before the loop, so a controller that looks up another while it initializes
        // does not start the service again. Formats later in the order are still missing then.
        controllerDict = [];
        foreach (var format in GetAdResultTypes())
            (controllerDict[format] = CreateController(format)).Initialize();
        if (controllerDict.Count == 0) Log.Info($"[{Name}] No suitable providers found");

        IsInitialized = true;
        // Without a frame host nothing is subscribed, and Deinitialize has to be called by someone
        // else.
        Core.GetService<IFrameHostService>()?.ApplicationQuit += Deinitialize;
    }

    /// <summary>Stops the controllers for good: a restart of the framework makes a new service.</summary>
    public void Deinitialize()
    {
        // The controllers stay in the dictionary and IsInitialized stays true, so a later
        // Initialize does nothing.
        foreach (var (_, controller) in controllerDict ?? []) controller.Deinitialize();
    }

    public IAdUnitController<T>? GetAdUnitController<T>() where T : IAdResult
    {
        if (controllerDict is null) Initialize();
        if (controllerDict!.TryGetValue(typeof(T), out var controller)) return controller as IAdUnitController<T>;

        Log.Info($"[{Name}:{nameof(GetAdUnitController)}] could not find an instance of controller for result type "
            + typeof(T).Name);
        return null;
    }

    public IAdUnitController<T>? GetController<T>() where T : IAdResult => GetAdUnitController<T>();

    /// <summary>A new selector of the class that the configuration names for a format.</summary>
    /// <exception cref="InvalidOperationException">It names none that can be made.</exception>
    public ISelector<T> GetSelector<T>() where T : IAdResult
    {
        // Only an open generic class that carries ISelectorMarker will do, because it is closed
        // over T here: S<> becomes S<IRewardedAdResult>. Any other type, and null, ends in the
        // exception.
        var type = AdvertisementsExtensions.ConfigNode.GetSelectorTypeForAdUnit<T>();
        if (type is null)
            Log.Error($"[Advertisements:{nameof(GetSelector)}] NO SELECTOR TYPE FOUND for {typeof(T).Name}.");
        else if (type.IsGenericTypeDefinition && type.IsAssignableTo(typeof(ISelectorMarker))
            && ReflectionUtility.CreateInstance(type.MakeGenericType(typeof(T))) is ISelector<T> selector)
            return selector;

        throw new InvalidOperationException($"[{Name}:{nameof(GetSelector)}] Failed creating selector instance of "
            + $"'{type}'. Please ensure selector type is set to {SelectorNames.Pattern}");
    }

    /// <summary>Tells the controllers that handle an event, and then those outside who listen for it.</summary>
    internal void RaiseEvent<TEvent>() where TEvent : IAdEvent, new()
    {
        // The delivery is built at the first raise, and its one event instance serves every later
        // raise, so event classes should carry no data of their own.
        if (!adEventDelegates.TryGetValue(typeof(TEvent), out var delivery))
            adEventDelegates[typeof(TEvent)] = delivery = DeliveryOf(new TEvent());
        delivery?.Invoke();

        var isShown = typeof(TEvent) == typeof(FullscreenAdShownEvent);
        if (!isShown && typeof(TEvent) != typeof(FullscreenAdHiddenEvent)) return;
        try { FullscreenAdShown?.Invoke(isShown); }
        catch (Exception failure)
        {
            Log.Error($"[{Name}:{nameof(FullscreenAdShown)}] Exception while invoking event {failure.Message}.");
        }
    }

    /// <summary>
    /// A controller counts for IBannerAdResult if it inherits from
    /// AdUnitController&lt;IBannerAdResult&gt;.
    /// </summary>
    static List<Type> ControllerTypesOf(Type format) =>
        [.. ReflectionUtility.GetInheritingTypes(typeof(AdUnitController<>).MakeGenericType(format))];

    static IAdUnitControllerBase CreateController(Type format)
    {
        var types = ControllerTypesOf(format);
        if (types.Count > 1)
            Log.Info($"[{Name}:{nameof(Initialize)}] Multiple controller types found for {format.Name},");
        // The first type found wins. The index is valid because GetAdResultTypes lists only
        // formats with at least one controller type.
        return (IAdUnitControllerBase)ReflectionUtility.CreateInstance(types[0])!;
    }

    /// <summary>
    /// Chains the handlers in the order in which their controllers were created; null if there are
    /// none. IAdEventHandler is contravariant, so a controller that handles IAdEvent itself matches
    /// every event class.
    /// </summary>
    Action? DeliveryOf<TEvent>(TEvent adEvent) where TEvent : IAdEvent
    {
        Action? delivery = null;
        foreach (var (_, controller) in controllerDict ?? [])
            if (controller is IAdEventHandler<TEvent> handler) delivery += () => handler.OnAdEvent(adEvent);
        return delivery;
    }
}
