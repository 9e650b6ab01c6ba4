using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Dresses passengers of one body differently, so that a full cabin holds no twins.</summary>
public sealed class NpcBodyMaterialVariant : Component
{
    /// <summary>Which variant the first passenger of this body wears, level by level; the list repeats.</summary>
    [Authored] List<int> levelVariantIndices = [];

    /// <summary>What this body can wear; empty slots are passed over.</summary>
    [Authored] List<BodyLook?> variants = [];

    int appearanceOffset;
    (Vector4 Pattern, Color Color)? ownCloth;

    /// <summary>Equal for passengers who share a body.</summary>
    public object AppearanceGroupKey => Object.Require<Figure>().Body;

    /// <summary>How many different passengers this body can be.</summary>
    public int UsableVariantCount => variants.Count(look => look is not null);

    /// <summary>What is worn; null until a level was applied.</summary>
    public BodyLook? Worn { get; private set; }

    /// <summary>Numbers the passengers of each body from 0.</summary>
    public static void AssignAppearanceOffsets(IEnumerable<NpcPassenger> pool)
    {
        var reused = 0;
        var bodies = pool.Select(passenger => passenger.Object.Get<NpcBodyMaterialVariant>())
            .OfType<NpcBodyMaterialVariant>();
        foreach (var twins in bodies.GroupBy(body => body.AppearanceGroupKey))
            foreach (var (offset, body) in twins.Index())
            {
                body.SetAppearanceOffset(offset);
                reused += body.UsableVariantCount > 0 && offset >= body.UsableVariantCount ? 1 : 0;
            }
        if (reused > 0)
            Log.Warning(
                $"NpcSpawner: {reused} passenger(s) had to reuse a body material — the pool repeats a character " +
                "more often than it has authored variants. Add characters to passengerPrefabs, or variants to their " +
                "NpcBodyMaterialVariant.");
    }

    /// <summary>Tells it how many passengers of the same body come before it.</summary>
    public void SetAppearanceOffset(int offset) => appearanceOffset = Math.Max(offset, 0);

    /// <summary>Puts on the level's variant or, for later passengers of this body, one of those after it.</summary>
    public void ApplyForLevel(int levelIndex)
    {
        if (levelVariantIndices.Count == 0 || UsableVariantCount == 0)
            return;
        var wanted = levelVariantIndices[(int)Maths.Repeat(levelIndex, levelVariantIndices.Count)];
        if (wanted < 0 || wanted >= variants.Count)
            return;

        var first = variants[wanted] is null ? 0 : variants.Take(wanted).Count(look => look is not null);
        Wear(variants.OfType<BodyLook>().ElementAt((first + appearanceOffset) % UsableVariantCount));
    }

    /// <summary>Puts on a look of somebody else's choice.</summary>
    public void Wear(BodyLook look)
    {
        Worn = look;
        var skin = Object.Require<Figure>().Skin;
        ownCloth ??= (skin.Pattern, skin.PatternColor);
        (skin.Pattern, skin.PatternColor) = look.Pattern is { } pattern ? (pattern, look.PatternColor) : ownCloth.Value;
    }
}

/// <summary>The cloth of a passenger's top.</summary>
public sealed class BodyLook : Asset
{
    /// <summary>The colour of the top; without one, it is the passenger's choice.</summary>
    [Authored] public Color? Cloth { get; init; }

    /// <summary>Kind, size, share and height of the pattern; without one, the cloth is as the body was made.</summary>
    [Authored] public Vector4? Pattern { get; init; }

    /// <summary>The colour in which the pattern is printed.</summary>
    [Authored] public Color PatternColor { get; init; } = Color.White;
}
