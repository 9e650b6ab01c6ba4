/*
 * Takes components from their enabling to their end. Component.Begin hands one to StartLater, or
 * straight to Join if it has started before. Step and LateStep first start the newcomers, whose
 * StartIfDue joins them to the rolls, and then call their roll in order; Leave takes out a
 * component that stops running. Entity.Destroy only queues in doomed, and DestroyDoomed does the
 * work later.
 */
namespace Engine;

/// <summary>Starts, steps and destroys components in their order.</summary>
sealed class Lifecycle
{
    static readonly Comparison<Component> InCallingOrder = (a, b) =>
        a.Class.Order != b.Class.Order ? a.Class.Order - b.Class.Order
        : a.Object != b.Object ? SceneObject.CompareTreeOrder(a.Object, b.Object)
        : a.Id - b.Id;

    readonly Roll steppers = new(Component.Call.Step);
    readonly Roll lateSteppers = new(Component.Call.LateStep);
    readonly Queue<Entity> doomed = new();
    List<Component> unstarted = [];
    List<Component> starting = [];

    /// <summary>Creates, then enables, components that are given in tree order.</summary>
    public static void Wake(List<Component> components)
    {
        // OrderBy is stable and so keeps the tree order among equal Orders, which List.Sort would
        // not promise.
        if (components.Exists(static component => component.Class.Order != 0))
            components = [.. components.OrderBy(static component => component.Class.Order)];
        // The whole batch is created first, so that OnEnable can use what others set up in
        // OnCreate.
        foreach (var component in components) component.CreateIfDue();
        foreach (var component in components) component.Refresh();
    }

    public void StartLater(Component component) => unstarted.Add(component);

    public void DestroyLater(Entity entity) => doomed.Enqueue(entity);

    public void Join(Component component)
    {
        if (component.Class.Steps) steppers.Add(component);
        if (component.Class.StepsLate) lateSteppers.Add(component);
    }

    public void Leave(Component component)
    {
        if (component.Class.Steps) steppers.Remove(component);
        if (component.Class.StepsLate) lateSteppers.Remove(component);
    }

    public void TreeOrderChanged() => steppers.IsStale = lateSteppers.IsStale = true;

    public void Step()
    {
        StartNewcomers();
        steppers.CallAll();
    }

    public void LateStep()
    {
        // Components enabled during Step get their OnStart here, before their first LateStep.
        StartNewcomers();
        lateSteppers.CallAll();
    }

    public void DestroyDoomed()
    {
        while (doomed.TryDequeue(out var entity)) entity.DestroyNow();
        World.Current.Index.Sweep();
    }

    void StartNewcomers()
    {
        // OnStart may enable further components, so this repeats until only held ones are left.
        // Those go back to unstarted, and the test must ignore them or the loop would not end.
        while (unstarted.Exists(static component => !World.Current.Holds(component)))
        {
            (starting, unstarted) = (unstarted, starting);
            // One disabled before its start is dropped here; Begin queues it again when it is next
            // enabled.
            starting.RemoveAll(static component => !component.IsRunning);
            starting.Sort(InCallingOrder);
            foreach (var component in starting)
            {
                if (World.Current.Holds(component)) unstarted.Add(component);
                else component.StartIfDue();
            }
            starting.Clear();
        }
    }

    /// <summary>The components that get one kind of call; sorted anew only after a change.</summary>
    sealed class Roll(Component.Call call)
    {
        readonly HashSet<Component> members = [];
        readonly List<Component> sorted = [];

        public bool IsStale { get; set; }

        public void Add(Component component) => IsStale |= members.Add(component);

        public void Remove(Component component) => IsStale |= members.Remove(component);

        public void CallAll()
        {
            if (IsStale)
            {
                IsStale = false;
                sorted.Clear();
                sorted.AddRange(members);
                sorted.Sort(InCallingOrder);
            }
            var world = World.Current;
            // Walks sorted and not members, so a call may make components join or leave: a joiner
            // waits for the next CallAll, and a leaver is skipped by IsRunning.
            foreach (var component in sorted)
                if (component.IsRunning && !world.Holds(component)) component.Make(call);
        }
    }
}
