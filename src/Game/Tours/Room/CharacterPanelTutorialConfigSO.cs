using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>The tour of the mirror.</summary>
public sealed class CharacterPanelTutorialConfigSO : Asset
{
    /// <summary>Stored when it is over.</summary>
    [Authored] public string TutorialId { get; init; } = Consts.PlayerPrefKeys.Tutorials.CharacterRoomMirrorCustomize;

    /// <summary>What the guide says.</summary>
    [Authored] public List<TutorialStep> Steps { get; init; } = [];
}
