namespace Sunmerra.Passengers;

/// <summary>Keeps the water level in a bottle that is tipped: of its skins, the one for that way is shown.</summary>
sealed class WaterLevel : Component
{
    /// <summary>Each with the least height of the bottle's own upward direction.</summary>
    static readonly (string Name, float From)[] Skins =
        [("upright", 0.86f), ("tilted", 0.2f), ("tipped", float.MinValue)];

    readonly SceneObject?[] skins = new SceneObject?[Skins.Length];

    /// <summary>Whether a thing has such skins.</summary>
    public static bool IsFor(SceneObject thing) => thing.FindDeep(Skins[0].Name) is not null;

    protected override void OnCreate()
    {
        for (int i = 0; i < skins.Length; i++) skins[i] = Object.FindDeep(Skins[i].Name);
        LateStep();
    }

    protected override void LateStep()
    {
        float up = Object.Up.Y;
        int shown = 0;
        while (up < Skins[shown].From) shown++;
        for (int i = 0; i < skins.Length; i++) skins[i]!.SetActive(i == shown);
    }
}
