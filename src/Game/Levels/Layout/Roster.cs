namespace Sunmerra.Levels;

/// <summary>The enabled components of one kind, in the order in which they were enabled.</summary>
sealed class Roster<T> where T : Component
{
    readonly List<T> members = [];

    public static List<T> Members => World.Local<Roster<T>>().members;

    public static void Join(T member, Scope until)
    {
        List<T> members = Members;
        members.Add(member);
        until.Add(() => members.Remove(member));
    }
}
