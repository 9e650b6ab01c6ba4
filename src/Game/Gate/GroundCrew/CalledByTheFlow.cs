using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Gate;

/// <summary>Brings somebody aboard on those flights alone that have a task about them.</summary>
public sealed class CalledByTheFlow : Component
{
    /// <summary>Inactive on all other flights.</summary>
    [Authored] BaseObject visitor = null!;

    // Not sooner: until then the player stands at the origin, right beside the visitor.
    protected override void OnEnable() => EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileEnabled);

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType == ESceneType.GameLevel && LevelManager.Instance.ActiveLevel?.TaskFlow is { } flow)
            visitor.Object.SetActive(
                flow.Targets(visitor.GetType().Name, DataManager.Instance.GetTaskFlowOrderVariantIndex()));
    }
}
