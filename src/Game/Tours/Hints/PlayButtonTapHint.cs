using Engine.Interface;
using Sunmerra.Core;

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
