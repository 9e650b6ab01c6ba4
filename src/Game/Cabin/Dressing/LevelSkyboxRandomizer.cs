using Engine.Picture;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Gives its scene another sky each time that it becomes the active one, or the level's own.</summary>
public sealed class LevelSkyboxRandomizer : Component
{
    /// <summary>The pool.</summary>
    [Authored] SkyboxCollectionSO collection = null!;

    /// <summary>What shows the sky.</summary>
    [Authored] Lighting lighting = null!;

    /// <summary>Whether it chooses by itself.</summary>
    [Authored] bool applyOnAwake = true;

    /// <summary>Whether the light in the cabin follows the sky.</summary>
    [Authored] bool updateEnvironmentLighting = true;

    /// <summary>Whether each choice is logged.</summary>
    [Authored] bool verboseLogging = true;

    /// <summary>The sky that shows.</summary>
    public Sky Sky => lighting.Sky;

    public void ApplyRandom()
    {
        if (collection.GetRandomExcluding(lighting.Sky) is not { } sky)
        {
            Log.Warning($"[SkyboxRandomizer] Collection '{collection.Name}' is empty.");
            return;
        }
        if (verboseLogging)
            Log.Debug($"[SkyboxRandomizer] {lighting.Sky.Name} -> {sky.Name} (pool: {collection.Count})");
        lighting.SetSky(sky, withMood: updateEnvironmentLighting);
    }

    protected override void OnCreate()
    {
        if (verboseLogging)
            Log.Debug($"[SkyboxRandomizer] Awake on '{Object.Name}'. applyOnAwake={applyOnAwake}, "
                + $"collection={collection.Name}, count={collection.Count}");
        if (applyOnAwake && Scenes.Active == Object.Scene) Apply();
    }

    protected override void OnEnable() => Scenes.ActiveChanged += OnActiveSceneChanged;

    protected override void OnDisable() => Scenes.ActiveChanged -= OnActiveSceneChanged;

    void OnActiveSceneChanged(Scene former, Scene active)
    {
        if (!applyOnAwake || active != Object.Scene) return;
        if (verboseLogging)
            Log.Debug($"[SkyboxRandomizer] Active scene changed to '{active.Name}', re-applying skybox.");
        Apply();
    }

    void Apply()
    {
        if (LevelManager.InstanceIfExists?.ActiveLevel?.Sky is not { } own) ApplyRandom();
        else if (own != Sky) lighting.SetSky(own, withMood: updateEnvironmentLighting);
    }
}

/// <summary>The skies that a flight may have.</summary>
public sealed class SkyboxCollectionSO : Asset
{
    /// <summary>The pool.</summary>
    [Authored] public IReadOnlyList<Sky> Skyboxes { get; init; } = [];

    public int Count => Skyboxes.Count;

    /// <summary>Any sky but the given one, unless that is the only one.</summary>
    public Sky? GetRandomExcluding(Sky? exclude)
    {
        if (Count == 0) return null;
        int index = Chance.Range(0, Count);
        return Skyboxes[Skyboxes[index] == exclude ? (index + 1) % Count : index];
    }

    public override void Check(Problems problems) => problems.Require(Count > 0, nameof(Skyboxes), "is empty");

    // Nothing here calls what follows.

    public Sky? GetRandom() => GetRandomExcluding(null);
}
