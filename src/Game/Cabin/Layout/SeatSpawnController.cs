namespace Sunmerra.Cabin;

/// <summary>Lays out a cabin's seats, column by column, as the cabin is created.</summary>
[Order(-50)]
public sealed class SeatSpawnController : Component
{
    const string Prefix = "Seat_";

    /// <summary>How the seats of all columns face.</summary>
    [Authored] SeatLayoutMode layoutMode;

    /// <summary>The seat, with a seat controller on its root.</summary>
    [Authored] Template? seatPrefab;

    /// <summary>The columns; their order gives their numbers. Without any, the left and right fields hold.</summary>
    [Authored] List<SeatColumn> columns = [];

    /// <summary>The first seats of a plain cabin with two columns.</summary>
    [Authored] SceneObject? leftFirstPoint, rightFirstPoint;

    /// <summary>The places of those two columns.</summary>
    [Authored(Min = 0)] int leftSeatCount = 10, rightSeatCount = 10;

    /// <summary>The pairs of those two columns.</summary>
    [Authored(Min = 0)] int leftPairCount = 4, rightPairCount = 4;

    /// <summary>The rows and pairs that those two columns leave empty.</summary>
    [Authored] List<int> leftGapRows = [], rightGapRows = [], leftGapPairs = [], rightGapPairs = [];

    /// <summary>Columns run against their first point's forward; otherwise along the custom direction.</summary>
    [Authored] bool useFirstPointForwardAsBack = true;

    /// <summary>That direction, in the first point's space.</summary>
    [Authored] Vector3 customBackDirectionLocal = -Vector3.UnitZ;

    /// <summary>Metres from row to row.</summary>
    [Authored(Min = 0)] float rowSpacing = 1;

    /// <summary>An empty row counts as one of its column's places.</summary>
    [Authored] bool gapsConsumeSlot = true;

    /// <summary>Metres between the two seats of a pair.</summary>
    [Authored(Min = 0)] float pairSeatSpacing = 1.4f;

    /// <summary>Metres between one pair and the next.</summary>
    [Authored(Min = 0)] float betweenPairsSpacing = 1.2f;

    /// <summary>The front seat of a pair is the one that is turned round.</summary>
    [Authored] bool frontSeatFacesBack = true;

    readonly List<SceneObject> spawned = [];

    /// <summary>Whether columns are listed, in place of the left and right fields.</summary>
    public bool UsesColumnList => columns.Count > 0;

    /// <summary>The columns that are laid out.</summary>
    public List<SeatColumn> ResolveColumns() => UsesColumnList ? columns :
    [
        new()
        {
            Label = "Left", FirstPoint = leftFirstPoint, SeatCount = leftSeatCount, GapRows = [.. leftGapRows],
            PairCount = leftPairCount, GapPairs = [.. leftGapPairs],
        },
        new()
        {
            Label = "Right", FirstPoint = rightFirstPoint, SeatCount = rightSeatCount, GapRows = [.. rightGapRows],
            PairCount = rightPairCount, GapPairs = [.. rightGapPairs],
        },
    ];

    /// <summary>Removes the earlier seats and lays out new ones.</summary>
    public void Spawn()
    {
        Clear();
        if (seatPrefab is null)
        {
            Log.Error("SeatSpawnController: seatPrefab is not assigned.");
            return;
        }

        foreach ((int index, var column) in ResolveColumns().Index())
        {
            if (column.FirstPoint is { } first) SpawnColumn(seatPrefab, column, index, first);
            else Log.Warning($"SeatSpawnController: {column.Label} first point is not assigned.");
        }
    }

    /// <summary>Removes its seats, and whatever else under a first point is named like one.</summary>
    public void Clear()
    {
        var named = ResolveColumns()
            .SelectMany(column => column.FirstPoint?.Children ?? [])
            .Where(child => child.Name.StartsWith(Prefix, StringComparison.Ordinal));
        foreach (var seat in spawned.Union(named).Where(seat => seat.IsAlive())) seat.Destroy();
        spawned.Clear();
    }

    protected override void OnCreate() => Spawn();

    void SpawnColumn(Template template, SeatColumn column, int index, SceneObject first)
    {
        bool isCustom = !useFirstPointForwardAsBack && customBackDirectionLocal.LengthSquared() > 0.0001f;
        var back = isCustom ? Vector3.Normalize(customBackDirectionLocal) : -Vector3.UnitZ;

        foreach (var place in layoutMode == SeatLayoutMode.FacingPairs ? Pairs(column) : Rows(column))
        {
            var seat = template.Spawn(first);
            seat.Name = $"{Prefix}{column.Label}_{place.Name}";
            seat.Position = first.Position + first.Rotation.Turn(back) * place.Behind;
            seat.LocalEuler = new(0, place.IsTurned ? 180 : 0, 0);
            spawned.Add(seat);
            if (seat.Get<SeatController>() is not { } controller) continue;
            controller.AssignColumn(index, column.ServingAisle);
            controller.IsMandatory |= place.IsMandatory;
            controller.NoSeatInFront |= place.IsFirst;
        }
    }

    IEnumerable<Place> Rows(SeatColumn column)
    {
        for (int slot = 0, number = 0; number < column.SeatCount; slot++)
        {
            bool isGap = column.GapRows.Contains(slot);
            bool isFirst = slot == 0 || column.GapRows.Contains(slot - 1);
            if (!isGap)
                yield return new($"{number}", rowSpacing * slot, false, isFirst, column.MandatoryRows.Contains(slot));
            if (!isGap || gapsConsumeSlot) number++;
        }
    }

    IEnumerable<Place> Pairs(SeatColumn column)
    {
        foreach (int pair in Enumerable.Range(0, column.PairCount).Except(column.GapPairs))
        {
            float behind = (pairSeatSpacing + betweenPairsSpacing) * pair;
            yield return new($"P{pair}_A", behind, frontSeatFacesBack);
            yield return new($"P{pair}_B", behind + pairSeatSpacing, !frontSeatFacesBack);
        }
    }

    readonly record struct Place(
        string Name, float Behind, bool IsTurned, bool IsFirst = false, bool IsMandatory = false);

    // Nothing here calls what follows.

    /// <summary>Turns the left and right fields into a list of columns.</summary>
    public void ConvertLegacyToColumns() => columns = ResolveColumns();
}

/// <summary>How the seats of a column face.</summary>
public enum SeatLayoutMode
{
    SameDirection,
    FacingPairs,
}

/// <summary>A line of seats along the cabin.</summary>
[Authored]
public sealed class SeatColumn
{
    /// <summary>Its name in the seats' names.</summary>
    public string Label { get; init; } = "Left";

    /// <summary>The pose of its first seat, and the parent of all.</summary>
    public SceneObject? FirstPoint { get; init; }

    /// <summary>Places, where all face one way.</summary>
    public int SeatCount { get; init; } = 8;

    /// <summary>The rows left empty.</summary>
    public List<int> GapRows { get; init; } = [];

    /// <summary>The rows whose seat is filled on every flight.</summary>
    public List<int> MandatoryRows { get; init; } = [];

    /// <summary>Pairs, where seats face each other.</summary>
    public int PairCount { get; init; } = 4;

    /// <summary>The pairs left empty.</summary>
    public List<int> GapPairs { get; init; } = [];

    /// <summary>The aisle that serves it.</summary>
    public CabinAisle? ServingAisle { get; init; }
}
