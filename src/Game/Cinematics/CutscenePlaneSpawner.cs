using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>Puts the aircraft of the current level into a cinematic.</summary>
public sealed class CutscenePlaneSpawner : Component
{
    /// <summary>The aircraft, level by level.</summary>
    [Authored] LevelPlaneCollectionSO planeCollection = null!;

    /// <summary>What the aircraft hangs on, if not this object.</summary>
    [Authored] SceneObject? spawnRoot;

    /// <summary>Whether what hangs there already, a stand-in for the content check, is removed.</summary>
    [Authored] bool clearExistingChildren = true;

    /// <summary>Moves an object and all below it to a layer.</summary>
    public static void SetLayerRecursively(SceneObject root, Layer layer)
    {
        foreach (var part in root.Subtree()) part.Layer = layer;
    }

    protected override void OnCreate()
    {
        var root = spawnRoot ?? Object;
        for (var i = root.Children.Count - 1; clearExistingChildren && i >= 0; i--) root.Children[i].Destroy();

        var plane = planeCollection.GetPlanePrefab(SceneLoadManager.InstanceIfExists?.TaskLevelIndex ?? 0).Spawn(root);
        (plane.LocalPosition, plane.LocalRotation, plane.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        SetLayerRecursively(plane, Layer.CutsceneObject);
    }
}
