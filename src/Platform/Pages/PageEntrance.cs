using Engine.Interface;

namespace Platform.Pages;

/// <summary>Fades a page in and lets its card spring up, also while the game stands still.</summary>
public sealed class PageEntrance : Component
{
    const float Seconds = 0.25f, FirstScale = 0.92f;

    [Child(".")] Group page = null!;
    [Child] SceneObject card = null!;

    protected override void OnEnable()
    {
        // Not quite invisible: a modal panel holds the keys only while it can be seen.
        page.Alpha = 0.01f;
        page.TweenAlpha(1, Seconds).Unscaled();
        card.LocalScale = new Vector3(FirstScale);
        card.TweenScale(Vector3.One, Seconds).Eased(Ease.OutBack).Unscaled();
    }
}
