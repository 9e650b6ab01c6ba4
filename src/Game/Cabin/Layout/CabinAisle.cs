namespace Sunmerra.Cabin;

/// <summary>An aisle: a rail along z through its object.</summary>
public sealed class CabinAisle : Component
{
    /// <summary>The rail's x where no aisle applies.</summary>
    public const float LegacyRailX = 0.5f;

    /// <summary>Its number, from left to right as seen from the front door.</summary>
    [Authored(Min = 0)] int aisleIndex;

    /// <summary>Metres along z, centred on the object. The galleys lie beyond.</summary>
    [Authored(Min = 0)] float length = 15;

    /// <summary>The enabled aisles.</summary>
    public static IReadOnlyList<CabinAisle> All => Roster<CabinAisle>.Members;

    public int Index => aisleIndex;

    public float RailX => Object.Position.X;

    /// <summary>The aisle nearest across the cabin among those that reach as far as a place.</summary>
    public static CabinAisle? Nearest(Vector3 position) => NearestAcross(position, mustCover: true);

    /// <summary>The aisle nearest across the cabin, however far along it a place is.</summary>
    public static CabinAisle? NearestByX(Vector3 position) => NearestAcross(position, mustCover: false);

    /// <summary>The rail that applies at a place.</summary>
    public static float NearestRailX(Vector3 position) => Nearest(position)?.RailX ?? LegacyRailX;

    /// <summary>Whether it reaches as far along the cabin as a place.</summary>
    public bool Covers(Vector3 position) => MathF.Abs(position.Z - Object.Position.Z) <= length / 2;

    protected override void OnEnable() => Roster<CabinAisle>.Join(this, WhileEnabled);

    static CabinAisle? NearestAcross(Vector3 position, bool mustCover)
    {
        (CabinAisle? nearest, float least) = (null, float.MaxValue);
        foreach (var aisle in Roster<CabinAisle>.Members)
        {
            float across = MathF.Abs(aisle.RailX - position.X);
            if (across < least && (!mustCover || aisle.Covers(position))) (nearest, least) = (aisle, across);
        }
        return nearest;
    }

    // Nothing here calls what follows.

    /// <summary>The aisle with a number.</summary>
    public static CabinAisle? ByIndex(int index) => All.FirstOrDefault(aisle => aisle.aisleIndex == index);
}
