namespace Sunmerra.Core;

/// <summary>The icons that pop up over a passenger: pleased or annoyed, or what the player has just decided.</summary>
public sealed class HumanEmojiController : Component
{
    const float ShownSeconds = 2, PopSeconds = 0.3f;

    /// <summary>One of these is shown for a good reaction.</summary>
    [Authored] List<SceneObject> goodEmojis = [];

    /// <summary>One of these is shown for a bad one.</summary>
    [Authored] List<SceneObject> badEmojis = [];

    /// <summary>Shown when the player has judged them rightly, and wrongly.</summary>
    [Child] SceneObject tick = null!, cross = null!;

    public void ShowGoodEmoji() => Show(goodEmojis);

    public void ShowBadEmoji() => Show(badEmojis);

    /// <summary>Tells the player whether she was right about somebody.</summary>
    public void ShowVerdict(bool isRight) => Show([isRight ? tick : cross]);

    public void HideAllEmojis()
    {
        foreach (var emoji in Object.Children) emoji.SetActive(false);
    }

    public override void Check(Problems problems)
    {
        problems.Require(goodEmojis.Count > 0, nameof(goodEmojis), "needs at least one icon");
        problems.Require(badEmojis.Count > 0, nameof(badEmojis), "needs at least one icon");
    }

    void Show(List<SceneObject> emojis)
    {
        var emoji = Chance.Pick(emojis);
        emoji.LocalScale = new Vector3(0.2f);
        emoji.SetActive(true);
        emoji.TweenScale(1, PopSeconds).Eased(Ease.OutBack);
        After(ShownSeconds, HideAllEmojis);
    }
}
