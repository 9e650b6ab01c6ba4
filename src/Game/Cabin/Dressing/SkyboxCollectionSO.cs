using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>The skies that a flight may have.</summary>
public sealed class SkyboxCollectionSO : Asset
{
    /// <summary>The pool.</summary>
    [Authored] public IReadOnlyList<Sky> Skyboxes { get; init; } = [];

    public int Count => Skyboxes.Count;

    public Sky? GetRandom() => GetRandomExcluding(null);

    /// <summary>Any sky but the given one, unless that is the only one.</summary>
    public Sky? GetRandomExcluding(Sky? exclude)
    {
        if (Count == 0) return null;
        int index = Chance.Range(0, Count);
        return Skyboxes[Skyboxes[index] == exclude ? (index + 1) % Count : index];
    }

    public override void Check(Problems problems) => problems.Require(Count > 0, nameof(Skyboxes), "is empty");
}
