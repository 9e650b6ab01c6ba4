using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Tours;

/// <summary>Lights the tablet on the desk while a task asks for it, until it is first picked up.</summary>
public sealed class TabletHighlightHint : FirstTimeHint
{
    /// <summary>Seconds between two looks at the tasks.</summary>
    [Authored(Min = 0.05f)] float taskPollInterval = 0.2f;

    protected override Wait Pause => Wait.Seconds(taskPollInterval);

    protected override string TutorialId => Consts.PlayerPrefKeys.Tutorials.CharacterRoomTabletHint;

    protected override bool IsInviting => TaskManager.Instance.IsObjectTypeActive(typeof(TabletObject));

    protected override void Subscribe(Scope scope) => EventManager.Subscribe<TabletInteracted>(OnTablet, scope);

    void OnTablet(TabletInteracted tablet)
    {
        if (tablet.Activated) CompleteAndHide();
    }
}
