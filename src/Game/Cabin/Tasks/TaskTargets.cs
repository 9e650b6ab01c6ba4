using Engine.Bodies;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>What kinds of tasks do with the objects of the cabin.</summary>
public static class TaskTargets
{
    /// <summary>The live objects of exactly this class, as a list that the caller may keep.</summary>
    public static List<BaseObject> Objects(Type? type) =>
        type is null ? [] : ObjectManager.InstanceIfExists?.GetObjectsOfType(type) ?? [];

    /// <summary>The live objects of exactly this class, as a list that the caller may keep.</summary>
    public static List<T> Objects<T>() where T : BaseObject => [.. Objects(typeof(T)).Cast<T>()];

    /// <summary>Takes a thing out of the cabin, for a task that must be done without it.</summary>
    public static void Hide(BaseObject thing)
    {
        SwitchOff(thing);
        thing.Object.SetActive(false);
    }

    /// <summary>Leaves a thing where it is, neither marked nor to be aimed at.</summary>
    public static void SwitchOff(BaseObject thing)
    {
        thing.DisableIndicator();
        thing.Object.Get<Shape>()?.Enabled = false;
    }

    /// <summary>Does to each object what the player would have done, so that listeners hear it as usual.</summary>
    public static void Sweep(IEnumerable<BaseObject> objects)
    {
        foreach (var target in objects)
        {
            if (target is InteractableObject interactable) interactable.Interact();
            else if (target is CollectableObject collectable) collectable.Collect();
        }
    }

    extension(TaskRun run)
    {
        /// <summary>The targets that the run still waits for the player to use.</summary>
        public List<InteractableObject> Unused => [.. run.Outstanding.OfType<InteractableObject>()];

        /// <summary>Hears every use of an object for the length of the run.</summary>
        public void WhenUsed(InteractableObject target, Action react)
        {
            target.OnInteract += OnInteract;
            run.Scope.Add(() => target.OnInteract -= OnInteract);

            void OnInteract(BaseObject used) => react();
        }

        /// <summary>Requires one use of each of the targets, and waits for them.</summary>
        public Task UntilEachIsUsed(IEnumerable<InteractableObject> targets, CancellationToken token) =>
            run.UntilEach(targets, run.WhenUsed, token);
    }
}

/// <summary>Lines up the objects of a class. A task on them waits until they stand, and names their number.</summary>
public interface ITargetQueue
{
    /// <summary>The exact class of those in the queue.</summary>
    Type TargetType { get; }

    /// <summary>Whether all stand in their places, and the first can be used.</summary>
    bool IsReady { get; }

    /// <summary>How many were lined up.</summary>
    int Count { get; }
}

/// <summary>The box in which the supplies come aboard.</summary>
public interface IDeliveryBox
{
    /// <summary>Takes it away.</summary>
    void DestroySequence();
}

/// <summary>The guests aboard. Once they have boarded, nobody can be greeted unless a task asks for it.</summary>
public interface IGreetedGuests
{
    /// <summary>Lets the player greet them all until the scope ends.</summary>
    void OfferGreeting(Scope scope);
}

/// <summary>Where somebody pays. A task that only places boxes lights such points and leaves them asking.</summary>
public interface IPaymentPoint;

/// <summary>A supply that has a place of its own in the galley.</summary>
public interface IServiceBox
{
    /// <summary>Whether it is a single item that has a place to go to and is not there yet.</summary>
    bool IsLooseItem => false;

    /// <summary>Makes the next press put it in its place.</summary>
    void ArmPlacement();

    void DisarmPlacement();

    /// <summary>Puts it in its place, at once or in a short arc, unless it is there.</summary>
    void PlaceToNextRelease(bool instant);
}
