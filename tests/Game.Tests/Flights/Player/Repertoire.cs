using Sunmerra.Cabin;

namespace Tests.Flights;

/// <summary>All that one test player has learnt: every <see cref="Skill"/> and <see cref="Handling"/>.</summary>
sealed class Repertoire
{
    readonly List<Skill> skills = [.. MakeAll<Skill>().OrderByDescending(skill => skill.Urgency)];
    readonly List<Handling> handlings = [.. MakeAll<Handling>().OrderByDescending(one => Depth(one.GetType()))];

    public Repertoire(TestPlayer player)
    {
        skills.ForEach(skill => skill.Player = player);
        handlings.ForEach(handling => handling.Player = player);
    }

    /// <summary>A skill by its class, for a test that wants it done differently.</summary>
    public T Get<T>() where T : Skill => skills.OfType<T>().First();

    public Skill? SkillFor(Occasion occasion) => skills.Find(skill => skill.Occasion == occasion && skill.Applies);

    public Handling HandlingOf(BaseObject thing) => handlings.Find(handling => handling.Covers(thing))!;

    static IEnumerable<T> MakeAll<T>() =>
        World.Current.Types.Implementing<T>().Select(type => (T)Activator.CreateInstance(type)!);

    static int Depth(Type? type) => type is null ? 0 : 1 + Depth(type.BaseType);
}
