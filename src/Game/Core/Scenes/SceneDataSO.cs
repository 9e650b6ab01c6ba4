namespace Sunmerra.Core;

/// <summary>A scene and the part that it plays.</summary>
public readonly record struct SceneData(string SceneName, ESceneType SceneType);

/// <summary>The catalogue of scenes. The cabins need no row: the levels name them.</summary>
public sealed class SceneDataSO : Asset
{
    /// <summary>The name of the scene for each part.</summary>
    [Authored] Dictionary<ESceneType, string> sceneData = [];

    /// <summary>The scene that plays a part, if any does.</summary>
    public string? NameOf(ESceneType type) => sceneData.GetValueOrDefault(type);

    /// <summary>The part that a scene plays; none for a scene without a row.</summary>
    public ESceneType TypeOf(string sceneName) => sceneData.FirstOrDefault(row => row.Value == sceneName).Key;

    public override void Check(Problems problems)
    {
        foreach (var (type, name) in sceneData)
            problems.Require(Scenes.Exists(name), $"{type}", $"there is no scene called '{name}'");
    }
}
