using Engine.Interface;

namespace Tervani.CrossPromo;

/// <summary>Takes the place of the More Games page on a platform that has no web view. A click removes it.</summary>
public sealed class FullScreenHideMoreGamesMock : Component
{
    public const string TemplateName = "CrossPromoFullScreenHide";

    public event Action? Clicked;

    protected override void OnCreate()
    {
        Object.KeepAcrossScenes();
        Object.GetInChildren<Button>()?.Clicked.Add(() =>
        {
            Clicked?.Invoke();
            Object.Destroy();
        });
    }
}
