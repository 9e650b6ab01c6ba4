using Engine.Picture;

namespace Sunmerra.Cleaning;

/// <summary>A dirty stretch of floor: a quad that lies flat, along or across the cabin.</summary>
public sealed class VacuumDirtSurface : Component
{
    /// <summary>The dirt before any cleaning.</summary>
    [Authored] Texture dirt = null!;

    [Child(".")] Primitive quad = null!;

    /// <summary>The enabled surfaces.</summary>
    public static IReadOnlyList<VacuumDirtSurface> Active => Roster<VacuumDirtSurface>.Members;

    /// <summary>What is left of its dirt.</summary>
    public DirtMask Counter => field ??= new DirtMask(dirt);

    /// <summary>Whether there is dirt under a place of the cabin.</summary>
    public bool IsDirtyAt(Vector3 place) => Counter.IsDirtyAt(PixelAt(place));

    /// <summary>Cleans what lies under a level box, and answers how many pixels of dirt that was.</summary>
    public int Erase(Vector3 middle, Vector3 half) =>
        Counter.Erase(PixelAt(middle), Vector2.Abs(PixelAt(middle + half) - PixelAt(middle)));

    protected override void OnEnable()
    {
        if (Active.Count == 0) VacuumDirtCoverage.ResetBaseline();
        Roster<VacuumDirtSurface>.Join(this, WhileEnabled);
        quad.Texture = Counter.Picture;
    }

    Vector2 PixelAt(Vector3 place)
    {
        var share = Object.ToLocal(place) / quad.Size;
        return new((0.5f + share.X) * dirt.Width, (0.5f - share.Y) * dirt.Height);
    }
}
