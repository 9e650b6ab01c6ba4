using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>Leads from the cinematic at home to the one at the airport or, on a skip, straight into the game.</summary>
public sealed class HomeTimelineListener : CutsceneListener
{
    protected override void OnStart() => Director.Stopped.Listen(WhileAlive, OnTimelineFinished);

    protected override void Finish(bool wasSkipped)
    {
        if (!wasSkipped)
        {
            SceneLoadManager.Instance.LoadSceneAsync(ESceneType.Cutscene_Airport, LoadMode.Single).Forget();
            return;
        }
        LoadingScreenUI.Instance.EnableLoadingScreen();
        SceneLoadManager.Instance.SkipCutsceneAndActivate(cutsceneToUnload: null).Forget();
    }
}
