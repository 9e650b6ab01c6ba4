using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>
/// Dims the training window but for the card that a job asks for. Its Train button, another tab, a press on the
/// dimming or leaving the window puts the light out.
/// </summary>
public sealed class TrainingSpotlight : Component
{
    [Child(".")] TraningTabbedWindowController window = null!;
    [Child] Spotlight trainingSpotlightOverlay = null!;

    readonly Scope lit = new();

    /// <summary>Opens the card of a skill, or the next best, and lights it.</summary>
    public void PointAt(SkillCategorySo? category, SkillSo? skill)
    {
        lit.Dispose();
        if (window.OpenToSkillOrFirstUnowned(category, skill) is not { } card)
            return;

        var modal = Object.Require<Modal>();
        (trainingSpotlightOverlay.Target, modal.First) = (card.Card, card.TrainButton);
        trainingSpotlightOverlay.Object.SetActive(true);
        window.TabChanged += OnTabChanged;
        TraningCategoryItemView.TrainButtonClicked += OnTrain;
        lit.Add(() =>
        {
            window.TabChanged -= OnTabChanged;
            TraningCategoryItemView.TrainButtonClicked -= OnTrain;
            trainingSpotlightOverlay.Object.SetActive(false);
            modal.First = null;
        });

        void OnTabChanged(int index) => lit.Dispose();

        void OnTrain(SkillSo trained)
        {
            if (trained == card.Skill)
                lit.Dispose();
        }
    }

    protected override void OnCreate() => trainingSpotlightOverlay.Pressed += _ => lit.Dispose();

    protected override void OnDisable() => lit.Dispose();
}
