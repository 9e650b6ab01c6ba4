using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>
/// A guided tour, as the screens know it: they report what the player does by <see cref="TourKeys"/>.
/// </summary>
public interface IGuidedTour
{
    /// <summary>Tells every tour of the loaded scenes of a deed that one of its steps may wait for.</summary>
    static void ReportDeed(string key) => World.All<IGuidedTour>().ForEach(tour => tour.NotifyStepConditionMet(key));

    /// <summary>Tells them of a panel whose opening may start one.</summary>
    static void ReportPanel(string key) => World.All<IGuidedTour>().ForEach(tour => tour.NotifyPanelOpened(key));

    /// <summary>Tells them of a button that has become a better choice than others of its name.</summary>
    static void Recommend(Control choice) => World.All<IGuidedTour>().ForEach(tour => tour.PointAt(choice));

    /// <summary>Tells them that the player has found out alone what a tour, by its id, would teach.</summary>
    static void ReportKnown(string tutorialId) => World.All<IGuidedTour>().ForEach(tour => tour.NotifyKnown(tutorialId));

    /// <summary>Whether one waits only until the last flight's reward has been counted up.</summary>
    bool IsDue { get; }

    void NotifyStepConditionMet(string key);

    /// <summary>Moves the finger there from another button of that name.</summary>
    void PointAt(Control choice) { }

    void NotifyPanelOpened(string key) { }

    void NotifyKnown(string tutorialId) { }

    /// <summary>The tablet has faded in, so a tour that waits for it can start.</summary>
    void NotifyTabletUiReady() { }
}
