using Engine.Interface;

namespace Tervani.CrossPromo;

/// <summary>A frame round some single icons, which is there for as long as any of them is.</summary>
public sealed class IconContainer : Component
{
    [Authored] Group canvasGroup = null!;

    public List<InteractiveIconsUiSingleDisplay> Icons { get; private set; } = [];

    protected override void OnCreate() => Icons = Object.AllInChildren<InteractiveIconsUiSingleDisplay>();

    protected override void OnEnable()
    {
        foreach (var icon in Icons)
        {
            icon.Shown += Follow;
            icon.Hidden += Follow;
            WhileEnabled.Add(() => icon.Shown -= Follow).Add(() => icon.Hidden -= Follow);
        }
    }

    void Follow(InteractiveIconsUiSingleDisplay changed) => canvasGroup.SetActive(Icons.Exists(icon => icon.IsVisible));
}
