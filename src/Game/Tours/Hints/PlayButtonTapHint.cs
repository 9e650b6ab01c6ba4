using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Tours;

/// <summary>The finger over the tablet's Play button.</summary>
public sealed class PlayButtonTapHint : FirstTimeHint
{
    /// <summary>The tablet's menu, which has to be fully in view.</summary>
    [Authored] Group gateCanvasGroup = null!;

    /// <summary>While this asks for a tap anywhere, the finger would contradict it.</summary>
    [Authored] Control tourTapLayer = null!;

    [Child(".")] Button targetButton = null!;

    protected override string TutorialId => Consts.PlayerPrefKeys.Tutorials.CharacterRoomPlayHint;

    protected override bool IsInviting =>
        gateCanvasGroup is { Alpha: > 0.95f, Interactable: true } && !tourTapLayer.IsUsable;

    protected override void Subscribe(Scope scope) => targetButton.Clicked.Listen(scope, CompleteAndHide);
}

/// <summary>The finger over the button that takes the first flight's pay.</summary>
public sealed class CollectButtonTapHint : FirstTimeHint
{
    /// <summary>The button it points at.</summary>
    [Authored] Button targetButton = null!;

    protected override string TutorialId => Consts.PlayerPrefKeys.Tutorials.LevelEndCollectHint;

    protected override bool IsInviting => targetButton.Interactable;

    protected override void Subscribe(Scope scope) => targetButton.Clicked.Listen(scope, CompleteAndHide);
}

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
