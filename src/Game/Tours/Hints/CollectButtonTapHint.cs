using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>The finger over the button that takes the first flight's pay.</summary>
public sealed class CollectButtonTapHint : FirstTimeHint
{
    [Child(".")] Button targetButton = null!;

    protected override string TutorialId => Consts.PlayerPrefKeys.Tutorials.LevelEndCollectHint;

    protected override bool IsInviting => targetButton.Interactable;

    protected override void Subscribe(Scope scope) => targetButton.Clicked.Listen(scope, CompleteAndHide);
}
