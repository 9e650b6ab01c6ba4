namespace Engine;

/// <summary>
/// The components of one kind that have joined it, in that order. Unlike <see cref="World.All{T}"/> it makes no new
/// list, so it can be read in every frame.
/// </summary>
public sealed class Roster<T> where T : Component
{
    readonly List<T> members = [];

    /// <summary>The live list; only <see cref="Join"/> may change it.</summary>
    public static List<T> Members => World.Local<Roster<T>>().members;

    /// <summary>Lists a component until a scope ends.</summary>
    public static void Join(T member, Scope until)
    {
        var members = Members;
        members.Add(member);
        until.Add(() => members.Remove(member));
    }
}
