using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>For developers: wire a button to it, and a flight's cinematic plays on demand.</summary>
public sealed class CutsceneDebugTrigger : Component
{
    /// <summary>Loads the take-off or the landing on top of the running scene.</summary>
    public static void TryLoad(bool isLanding)
    {
        if (SceneLoadManager.InstanceIfExists is { } loader) loader.LoadCutsceneScene(isLanding).Forget();
        else Log.Error("CutsceneDebugTrigger: SceneLoadManager.Instance is null.");
    }

    // Nothing here calls what follows.

    public void PlayTakeoffCinematic() => TryLoad(isLanding: false);

    public void PlayLandingCinematic() => TryLoad(isLanding: true);
}
