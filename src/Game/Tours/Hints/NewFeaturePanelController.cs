using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Announces one new thing as a flight begins. Shown once is shown, whether it was confirmed or not.</summary>
public sealed class NewFeaturePanelController : Component
{
    /// <summary>The announcements.</summary>
    [Authored] NewFeatureCatalogSO catalog = null!;

    [Child("Panel")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child("HeroImage")] Image unlockItemIcon = null!;
    [Child] Label unlockHeader = null!;
    [Child] Label infoText = null!;

    /// <summary>Opens the panel for the first feature that is due, if there is one.</summary>
    public void TryShowPendingFeature()
    {
        if (!SaveGameBridge.IsReady || panelAnimator.IsActive) return;
        var due = catalog.Features.Find(feature => feature.Task.MinimumLevel <= DataManager.Instance.SceneLevel
            && !SaveGameBridge.IsNewFeatureShown(feature.SaveKey));
        if (due is null) return;

        (unlockItemIcon.Sprite, unlockHeader.Text, infoText.Text) = (due.ItemIcon, due.Header, due.InfoText);
        SaveGameBridge.MarkNewFeatureShown(due.SaveKey);
        panelAnimator.Open();
    }

    protected override void OnStart() => Run(ShowOnceInView());

    IEnumerator<Wait> ShowOnceInView()
    {
        yield return Wait.Until(() => LoadingScreenUI.InstanceIfExists is not { IsShown: true });
        TryShowPendingFeature();
    }
}
