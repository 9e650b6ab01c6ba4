using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Start;

/// <summary>The first thing that runs: shows the logo, then hands over to the code scene.</summary>
public sealed class InitSceneManager : Component
{
    const float FadeSeconds = 1;

    [Child] Group logo = null!;

    protected override void OnStart() => Boot(World.Current.Options.StartScene).Forget();

    async Task Boot(string? wantedScene)
    {
        if (wantedScene is null)
        {
            await logo.SetActive(true, FadeSeconds).Ended(Lifetime);
        }
        else if (!IsPartOfTheGame(wantedScene))
        {
            // A test bench, such as the gallery of widgets, wants no managers, player or flight display under it.
            Scenes.Load(wantedScene);
            return;
        }

        await SceneLoadManager.Instance.LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single);
    }

    static bool IsPartOfTheGame(string sceneName) =>
        SceneLoadManager.Instance.GetSceneType(sceneName) != ESceneType.None
        || Content.AssetsIn<LevelDatabaseSO>().Exists(levels => levels.UsesScene(sceneName));
}
