namespace Sunmerra.Hud;

/// <summary>The offer of an ad or gems for a missing supply, for those who only want it gone.</summary>
public static class AdSkipUi
{
    /// <summary>Hides the panel. If the offer still stands a moment later, it comes back.</summary>
    public static void HideAll() => AdSkipWithAdButton.Instance.HideInstantly();
}
