using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Cinematics;

/// <summary>Leaving the room. The first time, two films show the way: at home, and at the airport.</summary>
public static class WayToWork
{
    /// <summary>The mark in the saved record that the films have begun.</summary>
    public const string FeatureId = "WayToWork";

    /// <summary>Leaves for the scene that is next.</summary>
    public static void SetOff()
    {
        if (SaveGameBridge.IsNewFeatureShown(FeatureId))
        {
            SceneLoadManager.Instance.GoToNextScene();
            return;
        }

        SaveGameBridge.MarkNewFeatureShown(FeatureId);
        IPlayerDisplay.Current?.FadeToBlack(0);
        PlayFilms().Forget();
    }

    static async Task PlayFilms()
    {
        var loader = SceneLoadManager.Instance;
        if (!await loader.LoadSceneAsync(ESceneType.Cutscene_Home, LoadMode.Single)) loader.GoToNextScene();
    }
}
