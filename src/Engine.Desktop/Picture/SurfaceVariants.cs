using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// The variants of the surface shader. Only what fills most of a picture has lean ones; rare things share a few that
/// can do more than they need, so that all there are can be compiled while a flight loads.
/// </summary>
static class SurfaceVariants
{
    const Features Choices = Features.Skinned | Features.Patterned | Features.Baked | Features.Textured | Features.Clear
        | Features.Unlit | Features.Mirror | Features.Outdoors | Features.Lamps | Features.Sunlit | Features.Fast
        | Features.WindowSun;

    /// <summary>Whatever <see cref="For"/> can answer, each with every blend that it can be drawn in.</summary>
    public static IEnumerable<(Features Features, Blend Blend)> All =>
        from features in Enumerable.Range(0, (int)Choices + 1).Select(some => For((Features)some & Choices)).Distinct()
        from blend in Enum.GetValues<Blend>()
        where features.HasFlag(Features.Unlit) || features.HasFlag(Features.Clear) == (blend != Blend.Solid)
        select (features, blend);

    /// <summary>The variant that serves some needs.</summary>
    public static Features For(Features needs)
    {
        if (HasAny(Features.Mirror)) return Features.Mirror;
        if (HasAny(Features.Unlit))
            return needs & (Features.Unlit | Features.Skinned | Features.Outdoors) | Features.Textured;

        if (!HasAny(Features.Skinned)) needs &= ~Features.Patterned;
        if (HasAny(Features.Skinned | Features.Outdoors)) needs &= ~Features.Baked;
        if (HasAny(Features.Clear)) needs |= Features.Textured;
        if (HasAny(Features.Textured | Features.Outdoors)) needs |= Features.Lamps;
        if (HasAny(Features.Lamps)) needs |= Features.Sunlit | Features.WindowSun;
        else if (HasAny(Features.Sunlit)) needs &= ~Features.WindowSun;
        return HasAny(Features.Outdoors) ? needs & ~Features.WindowSun : needs;

        bool HasAny(Features features) => (needs & features) != 0;
    }
}
