namespace Sunmerra.Passengers;

/// <summary>The kinds of luggage.</summary>
public enum ESuitcaseType
{
    /// <summary>Asks for a kind to be chosen; never that of a bag.</summary>
    Random,
    DefaultSuitcase,
    TravelBag,
    SportBag,
}

/// <summary>The bags that passengers bring, and how each hangs from a hand.</summary>
[Authored]
public sealed class SuitcasePoseDatabase : Asset
{
    /// <summary>Of several for one kind, the first holds.</summary>
    public List<SuitcasePoseEntry> Entries { get; set; } = [];

    /// <summary>The entry for a kind.</summary>
    public SuitcasePoseEntry? Find(ESuitcaseType type) => Entries.Find(entry => entry.Type == type);

    /// <summary>The kind itself or, for <see cref="ESuitcaseType.Random"/>, one of those listed by chance.</summary>
    public ESuitcaseType ResolveType(ESuitcaseType type)
    {
        if (type != ESuitcaseType.Random) return type;
        var listed = Entries.Select(entry => entry.Type).Except([ESuitcaseType.Random]).ToList();
        return Chance.Pick(listed.Count > 0 ? listed : [.. Enum.GetValues<ESuitcaseType>().Skip(1)]);
    }

    public override void Check(Problems problems) => problems.Require(
        Entries.TrueForAll(entry => entry.Type != ESuitcaseType.Random), "entries", "Random is not a kind of bag");
}

/// <summary>One kind of bag.</summary>
[Authored]
public sealed class SuitcasePoseEntry
{
    /// <summary>Which.</summary>
    public ESuitcaseType Type { get; set; } = ESuitcaseType.DefaultSuitcase;

    /// <summary>The bag as it lies in a bin.</summary>
    public Template SuitcasePrefab { get; set; } = null!;

    /// <summary>Its size when a man brings it.</summary>
    public Vector3 MaleLocalScale { get; set; } = Vector3.One;

    /// <summary>Its size when a woman brings it.</summary>
    public Vector3 FemaleLocalScale { get; set; } = Vector3.One;

    /// <summary>How a man carries it.</summary>
    public SuitcaseGenderHandPoses Male { get; set; }

    /// <summary>How a woman carries it.</summary>
    public SuitcaseGenderHandPoses Female { get; set; }
}

/// <summary>A bag's pose in either hand.</summary>
[Authored]
public record struct SuitcaseGenderHandPoses(SuitcaseHandPose LeftHand, SuitcaseHandPose RightHand);

/// <summary>A bag's pose relative to the hand.</summary>
[Authored]
public record struct SuitcaseHandPose(Vector3 LocalPosition, Vector3 LocalRotationEuler);
