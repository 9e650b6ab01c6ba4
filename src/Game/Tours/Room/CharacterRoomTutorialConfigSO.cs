namespace Sunmerra.Tours;

/// <summary>The tours of the tablet.</summary>
public sealed class CharacterRoomTutorialConfigSO : Asset
{
    /// <summary>Of two with one trigger, only the first counts.</summary>
    [Authored] public List<CharacterRoomTutorialEntryConfig> Tutorials { get; init; } = [];

    /// <summary>The tour that a feature's unlocking starts.</summary>
    public CharacterRoomTutorialEntryConfig? FindTutorialForUnlockKey(string key) =>
        Tutorials.Find(tour => !tour.IsPanelOpenTrigger && tour.UnlockTriggerKey == key);

    /// <summary>The tour that a panel's opening starts.</summary>
    public CharacterRoomTutorialEntryConfig? FindTutorialForPanelOpenKey(string key) =>
        Tutorials.Find(tour => tour.IsPanelOpenTrigger && tour.PanelOpenTriggerKey == key);

    public override void Check(Problems problems) => problems.Require(
        Tutorials.TrueForAll(tour => tour.TutorialId != "" && tour.Steps.Count > 0),
        nameof(Tutorials), "every tour needs an id and a step");
}
