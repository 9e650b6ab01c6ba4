using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Tours;

/// <summary>Lights the tablet on the desk while a task asks for it, until it is first picked up.</summary>
public sealed class TabletHighlightHint : FirstTimeHint
{
    protected override string TutorialId => Consts.PlayerPrefKeys.Tutorials.CharacterRoomTabletHint;

    protected override bool IsInviting => TaskManager.Instance.IsObjectTypeActive(typeof(TabletObject));

    protected override void Subscribe(Scope scope) => EventManager.Subscribe<TabletInteracted>(OnTablet, scope);

    void OnTablet(TabletInteracted tablet)
    {
        if (tablet.Activated) CompleteAndHide();
    }
}
