namespace Engine;

/// <summary>What a world is made from.</summary>
/// <param name="Types">The classes that content may name.</param>
/// <param name="Content">The authored files.</param>
/// <param name="DataFolder">Where saves and settings go.</param>
public sealed record WorldOptions(TypeRegistry Types, ContentLibrary Content, string DataFolder)
{
    /// <summary>Seeds <see cref="Chance"/>.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>
    /// Whether the caller sets the pace instead of the wall clock. Jobs then finish in the frame that started them,
    /// so that equal runs stay equal.
    /// </summary>
    public bool IsStepped { get; init; } = true;

    /// <summary>Whether a window shows it. If not, its pictures are decoded only when somebody asks for them.</summary>
    public bool IsSeen { get; init; }

    /// <summary>The date of the first frame. Without one, the machine's clock answers.</summary>
    public DateTime? StartsAt { get; init; }

    /// <summary>
    /// Whether <see cref="Web"/> may open a connection to another program. Only its own tests say so: the game never
    /// goes online, whatever its files or a patch may tell it.
    /// </summary>
    public bool MayGoOnline { get; init; }

    /// <summary>The scene that the person starting the program wants to be taken to, if any.</summary>
    public string? StartScene { get; init; }
}
