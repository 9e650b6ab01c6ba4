using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>Lets the game's scenes load while the airport cinematic plays, and switches to them at its end.</summary>
public sealed class AirportTimelineListener : CutsceneListener
{
    const float Seconds = 17;

    protected override void OnStart()
    {
        SceneLoadManager.Instance.StartPreloadCutsceneTargets();
        After(Seconds, OnTimelineFinished);
    }

    protected override void Finish(bool wasSkipped)
    {
        var loader = SceneLoadManager.Instance;
        LoadingScreenUI.Instance.EnableLoadingScreen();
        if (loader.HasPreloadedNextScene)
            loader.ActivatePreloadedTargets(loader.GetSceneData(ESceneType.Cutscene_Airport).SceneName).Forget();
        else
            loader.LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single).Forget();
    }
}
