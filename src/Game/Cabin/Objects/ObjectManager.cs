using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>The directory of cabin objects by exact class, and of the few places that everybody looks up.</summary>
[Order(-100)]
public sealed class ObjectManager : LocalSingleton<ObjectManager>, ITaskStage
{
    const float CleanupIntervalSeconds = 1;

    static readonly Predicate<BaseObject> IsGone = thing => !thing.IsAlive();

    readonly Dictionary<Type, List<BaseObject>> registeredObjects = [];
    readonly List<BaseObject> fallbacks = [];
    float nextCleanupTime;
    QteCameraTarget? qteCameraTarget;
    QteCameraFollowTarget? qteCameraFollowTarget;

    /// <summary>Where the player is placed in the loaded scene.</summary>
    public SceneObject? SpawnPoint { get; private set; }

    /// <summary>Where the supplies box appears.</summary>
    public SceneObject? DeliveryBoxSpawnPoint { get; private set; }

    /// <summary>The player.</summary>
    public FirstPersonController? FirstPersonController { get; private set; }

    public void RegisterSpawn(SceneObject point) => SpawnPoint = point;

    public void UnregisterSpawn() => SpawnPoint = null;

    public void RegisterDeliveryBoxSpawn(SceneObject point) => DeliveryBoxSpawnPoint = point;

    public void UnregisterDeliveryBoxSpawn() => DeliveryBoxSpawnPoint = null;

    public void RegisterCharacter(FirstPersonController player) => FirstPersonController = player;

    public void UnregisterCharacter() => FirstPersonController = null;

    /// <summary>The pose from which the safety briefing is seen.</summary>
    public QteCameraTarget? GetQteCameraTarget() => qteCameraTarget;

    public void RegisterQteCameraTarget(QteCameraTarget target) => qteCameraTarget = target;

    public void UnregisterQteCameraTarget(QteCameraTarget target)
    {
        if (qteCameraTarget == target) qteCameraTarget = null;
    }

    /// <summary>What takes the player's view there.</summary>
    public QteCameraFollowTarget? GetQteCameraFollowTarget() => qteCameraFollowTarget;

    public void RegisterQteCameraFollowTarget(QteCameraFollowTarget target) => qteCameraFollowTarget = target;

    public void UnregisterQteCameraFollowTarget(QteCameraFollowTarget target)
    {
        if (qteCameraFollowTarget == target) qteCameraFollowTarget = null;
    }

    /// <summary>Files an object under its exact class, once.</summary>
    public void RegisterObject(BaseObject? thing)
    {
        if (!thing.IsAlive()) return;
        if (!registeredObjects.TryGetValue(thing.GetType(), out var objects))
            registeredObjects[thing.GetType()] = objects = [];
        if (!objects.Contains(thing)) objects.Add(thing);
    }

    /// <summary>Takes an object out, which also makes it unusable. Passengers go to the fallback list.</summary>
    public void UnregisterObject(BaseObject? thing, bool skipFallback = false)
    {
        if (!thing.IsAlive() || !registeredObjects.TryGetValue(thing.GetType(), out var objects)) return;
        objects.Remove(thing);
        if (!skipFallback && thing.KeepsFallback && !fallbacks.Contains(thing)) fallbacks.Add(thing);
        if (objects.Count == 0) registeredObjects.Remove(thing.GetType());
    }

    /// <summary>Whether an object is registered.</summary>
    public bool IsObjectActive(BaseObject? thing) =>
        thing.IsAlive() && registeredObjects.GetValueOrDefault(thing.GetType())?.Contains(thing) == true;

    /// <summary>A new list of the objects of exactly this class, in the order in which they came.</summary>
    public List<BaseObject> GetObjectsOfType(Type type) => [.. Live(type)];

    /// <inheritdoc cref="GetObjectsOfType(Type)"/>
    public List<T> GetObjectsOfType<T>() where T : BaseObject => [.. Live(typeof(T)).Cast<T>()];

    /// <summary>The earliest object of exactly this class.</summary>
    public BaseObject? GetFirstOrDefaultObject(Type type) => Live(type).FirstOrDefault();

    /// <inheritdoc cref="GetFirstOrDefaultObject(Type)"/>
    public T? GetFirstOrDefaultObject<T>() where T : BaseObject => (T?)GetFirstOrDefaultObject(typeof(T));

    /// <summary>How many objects of exactly this class there are.</summary>
    public int GetObjectCountOfType(Type type) => Live(type).Count();

    /// <inheritdoc cref="GetObjectCountOfType(Type)"/>
    public int GetObjectCountOfType<T>() where T : BaseObject => GetObjectCountOfType(typeof(T));

    /// <summary>Brings back the passengers who have left the registry, for the length of a service.</summary>
    public void RegisterFallbacks() => fallbacks.ForEach(RegisterObject);

    /// <summary>Takes those passengers out again.</summary>
    public void UnregisterFallbacks() => fallbacks.ForEach(passenger => UnregisterObject(passenger));

    /// <summary>Forgets those passengers, registered or not.</summary>
    public void ClearFallbacks() => fallbacks.Clear();

    IReadOnlyList<ITaskTarget> ITaskStage.TargetsOf(Type type) => GetObjectsOfType(type);

    void ITaskStage.TurnPlayerTo(Type type, float seconds, float height) =>
        FirstPersonController?.TryLookTowardsClosestOfType(type, null, seconds, height);

    void ITaskStage.StopTurningPlayer() => FirstPersonController?.CancelSmoothLook();

    protected override void OnCreate()
    {
        if (!TryRegister()) Object.Destroy();
    }

    // An object that was registered without ever being active gets no call when it is destroyed.
    protected override void Step()
    {
        if (Clock.UnscaledTime < nextCleanupTime) return;
        nextCleanupTime = Clock.UnscaledTime + CleanupIntervalSeconds;

        foreach ((var type, var objects) in registeredObjects)
        {
            objects.RemoveAll(IsGone);
            if (objects.Count == 0) registeredObjects.Remove(type);
        }
        fallbacks.RemoveAll(IsGone);
    }

    IEnumerable<BaseObject> Live(Type type) =>
        registeredObjects.GetValueOrDefault(type)?.Where(thing => thing.IsAlive()) ?? [];
}
