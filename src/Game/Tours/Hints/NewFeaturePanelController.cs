using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Announces what is new as a flight begins. Shown once is shown, whether confirmed or not.</summary>
public sealed class NewFeaturePanelController : Component
{
    /// <summary>The announcements.</summary>
    [Authored] NewFeatureCatalogSO catalog = null!;

    /// <summary>Real seconds for which it waits for the save.</summary>
    [Authored(Min = 0)] float readyTimeout = 10;

    [Child("Panel")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child("HeroImage")] Image unlockItemIcon = null!;
    [Child] Label unlockHeader = null!;
    [Child] Label infoText = null!;

    /// <summary>Whether an announcement has been made.</summary>
    public static bool IsFeatureShown(string saveKey) => SaveGameBridge.IsNewFeatureShown(saveKey);

    /// <summary>Saves that an announcement has been made.</summary>
    public static void MarkFeatureShown(string saveKey) => SaveGameBridge.MarkNewFeatureShown(saveKey);

    /// <summary>Opens the panel for the first feature that is due, if there is one.</summary>
    public void TryShowPendingFeature()
    {
        if (!SaveGameBridge.IsReady || panelAnimator.IsActive) return;
        var due = catalog.Features.Find(feature => feature.Task.MinimumLevel <= DataManager.Instance.SceneLevel
            && !IsFeatureShown(feature.SaveKey));
        if (due is null) return;

        (unlockItemIcon.Sprite, unlockHeader.Text, infoText.Text) = (due.ItemIcon, due.Header, due.InfoText);
        unlockHeader.Icon = due.HeaderSprite;
        MarkFeatureShown(due.SaveKey);
        panelAnimator.Open();
    }

    protected override void OnStart() => Run(ShowOnceInView());

    IEnumerator<Wait> ShowOnceInView()
    {
        if (!SaveGameBridge.IsReady) yield return SaveWait.AtMost(readyTimeout);
        yield return Wait.Until(() => !LoadingScreenUI.Instance.IsShown);
        TryShowPendingFeature();
    }
}

/// <summary>What is announced at the start of the flight that first brings it.</summary>
public sealed class NewFeatureCatalogSO : Asset
{
    /// <summary>Of several that are due, the first is shown.</summary>
    [Authored] public List<NewFeatureEntry> Features { get; init; } = [];

    /// <summary>One announcement.</summary>
    [Authored]
    public sealed class NewFeatureEntry
    {
        /// <summary>The task that brings it; its minimum level is the flight from which it is due.</summary>
        public BaseTaskSo Task { get; init; } = null!;

        /// <summary>Stored as it is shown; made from the task's name unless given.</summary>
        public string SaveKey
        {
            get => string.IsNullOrWhiteSpace(field) ? $"NewFeature_{Task?.Name}" : field.Trim();
            init;
        } = "";

        /// <summary>Its picture.</summary>
        public Sprite ItemIcon { get; init; } = null!;

        /// <summary>Its name.</summary>
        public string Header { get; init; } = "";

        /// <summary>Stands before the name, or in its place.</summary>
        public Sprite? HeaderSprite { get; init; }

        /// <summary>A line for each new thing of that flight.</summary>
        public string InfoText { get; init; } = "";
    }
}
