/*
 * Keeps one list per exact class and, in byQuestion, the lists that answer each type asked for so
 * far. Those are the same list objects, so a new component shows up in cached answers at once.
 * Destroyed components stay listed until Sweep, and Counts hides them from searches meanwhile.
 */
namespace Engine;

/// <summary>All components by class, so that no search has to walk the scenes.</summary>
sealed class ComponentIndex
{
    readonly Dictionary<Type, List<Component>> byClass = [];
    readonly Dictionary<Type, List<List<Component>>> byQuestion = [];
    readonly HashSet<List<Component>> withDead = [];
    readonly List<Component> found = [];

    public int Count => byClass.Values.Sum(components => components.Count);

    public void Add(Component component)
    {
        if (!byClass.TryGetValue(component.GetType(), out var components))
        {
            byClass[component.GetType()] = components = [];
            // A new class may answer types already asked for, so the cached answers must be built
            // afresh.
            byQuestion.Clear();
        }
        components.Add(component);
    }

    /// <summary>
    /// Only marks the list: Bury calls this before Die, so the component does not yet count as
    /// destroyed.
    /// </summary>
    public void Remove(Component component) => withDead.Add(byClass[component.GetType()]);

    public void Sweep()
    {
        foreach (var components in withDead) components.RemoveAll(static component => component.IsDestroyed);
        withDead.Clear();
    }

    public List<T> All<T>(Type type, bool includeInactive)
    {
        foreach (var components in Answering(type))
            foreach (var component in components)
                if (Counts(component, includeInactive)) found.Add(component);
        // Each list holds one class, so ids 3 and 9 of one and 5 of another still need sorting
        // into 3, 5, 9.
        found.Sort(static (one, other) => one.Id - other.Id);
        var answer = found.ConvertAll(static component => (T)(object)component);
        found.Clear();
        return answer;
    }

    public Component? First(Type type, bool includeInactive)
    {
        Component? oldest = null;
        foreach (var components in Answering(type))
        {
            foreach (var component in components)
            {
                if (!Counts(component, includeInactive)) continue;
                if (oldest is null || component.Id < oldest.Id) oldest = component;
                // The first that counts is enough, because the search relies on each list being in
                // order of Id.
                break;
            }
        }
        return oldest;
    }

    static bool Counts(Component component, bool includeInactive) =>
        !component.IsDestroyed && (component.Object.IsActive || includeInactive && component.Object.Scene.IsLoaded);

    List<List<Component>> Answering(Type type)
    {
        if (byQuestion.TryGetValue(type, out var answer)) return answer;
        byQuestion[type] = answer = [];
        foreach (var (known, components) in byClass)
            if (known.IsAssignableTo(type)) answer.Add(components);
        return answer;
    }
}
