namespace Sunmerra.Core;

/// <summary>The first thing that runs: shows the logo, then hands over to the code scene.</summary>
public sealed class InitSceneManager : Component
{
    protected override void OnStart() => Boot(World.Current.Options.StartScene).Forget();

    async Task Boot(string? wantedScene)
    {
        var loader = SceneLoadManager.Instance;
        if (wantedScene is null)
        {
            await Wait.Seconds(1, Lifetime);
        }
        else if (!IsPartOfTheGame(wantedScene))
        {
            // A test bench, such as the gallery of widgets, wants no managers, player or flight display under it.
            Scenes.Load(wantedScene);
            return;
        }

        await loader.LoadSceneAsync(ESceneType.CodeScene, LoadMode.Single);
    }

    static bool IsPartOfTheGame(string sceneName) =>
        SceneLoadManager.Instance.GetSceneType(sceneName) != ESceneType.None
        || Content.AssetsIn<Levels.LevelDatabaseSO>().Exists(levels => levels.UsesScene(sceneName));
}
