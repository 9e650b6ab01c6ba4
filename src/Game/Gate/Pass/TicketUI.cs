using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Gate;

/// <summary>A boarding pass on the screen: it slides in, takes one decision, and is torn off or stamped.</summary>
public sealed class TicketUI : Component
{
    /// <summary>The share of the tear in which the stub turns.</summary>
    const float TurnShare = 0.45f;

    const float StampSeconds = 0.12f, StampScale = 1.7f;

    /// <summary>Where each value is printed; some are on the stub as well.</summary>
    [Authored]
    Label[] passengerNames = [], flightInfos = [], gateInfos = [], boardingTimeInfos = [], seatInfos = [],
        fromInfos = [], toInfos = [];

    /// <summary>Units beside its place from which the pass slides in.</summary>
    [Authored] float slideInFromX = -1400;

    /// <summary>Seconds of the slide.</summary>
    [Authored(Min = 0)] float slideInDuration = 0.55f;

    /// <summary>Degrees, anticlockwise, by which the stub turns as it tears.</summary>
    [Authored] float boardingPassTearAngle = -14;

    /// <summary>Seconds of the tear.</summary>
    [Authored(Min = 0)] float boardingPassTearDuration = 0.65f;

    /// <summary>Units that the stub flies off.</summary>
    [Authored] float boardingPassExitX = 950;

    /// <summary>Seconds between the tear and the fade; a refusal waits half as long.</summary>
    [Authored(Min = 0)] float canvasCloseDelayAfterBoardingPass = 0.45f;

    /// <summary>Seconds of the fade.</summary>
    [Authored(Min = 0)] float canvasCloseFadeDuration = 0.35f;

    [Child(".")] Group canvasGroup = null!;
    [Child] SceneObject ticketRoot = null!;
    [Child("Stub")] SceneObject boardingPass = null!;
    [Child] SceneObject approvedStamp = null!;
    [Child] SceneObject deniedStamp = null!;
    [Child] Button approve = null!;
    [Child] Button deny = null!;

    bool isAcceptingInput;
    Action? onApproved, onDenied;

    /// <summary>What is printed on it.</summary>
    public PassTexts? Pass { get; private set; }

    /// <summary>Prints a pass for a traveller.</summary>
    public void Init(string passengerName)
    {
        var pass = Pass = PassTexts.Issue(passengerName);
        SetTexts(passengerNames, pass.Name);
        SetTexts(seatInfos, pass.Seat);
        SetTexts(boardingTimeInfos, pass.Time);
        SetTexts(gateInfos, pass.Gate);
        SetTexts(flightInfos, pass.Flight);
        SetTexts(fromInfos, pass.From);
        SetTexts(toInfos, pass.To);
    }

    /// <summary>Says who hears of the decision.</summary>
    public void InitButtons(Action approved, Action denied)
    {
        DisposeButtons();
        (onApproved, onDenied) = (approved, denied);
        approve.Clicked.Add(OnApproveClicked);
        deny.Clicked.Add(OnDenyClicked);
    }

    /// <summary>From now on the buttons decide nothing.</summary>
    public void DisposeButtons()
    {
        approve.Clicked.Remove(OnApproveClicked);
        deny.Clicked.Remove(OnDenyClicked);
    }

    public void OnApproveClicked() => Decide(onApproved);

    public void OnDenyClicked() => Decide(onDenied);

    /// <summary>Slides the pass in. The buttons are dead until it lies still.</summary>
    public void CheckAnimation()
    {
        AcceptInput(false);
        ticketRoot.LocalPosition = Vector3.UnitX * slideInFromX;
        ticketRoot.TweenLocalMove(Vector3.Zero, slideInDuration).Eased(Ease.OutCubic)
            .OnComplete(() => AcceptInput(true));
    }

    /// <summary>Shows the decision and closes. The action is called just before the window goes.</summary>
    public void BoardingPassAnimation(Action onDone, bool isDenied)
    {
        AcceptInput(false);
        Stamp(isDenied ? deniedStamp : approvedStamp);
        (isDenied ? new Sequence(this).Pause(canvasCloseDelayAfterBoardingPass / 2) : Tear())
            .Append(canvasGroup.TweenAlpha(0, canvasCloseFadeDuration))
            .OnComplete(() =>
            {
                onDone();
                CloseTicket();
            });
    }

    /// <summary>Removes the window, and gives the player's controls back.</summary>
    public void CloseTicket()
    {
        TicketUIService.Instance.NotifyTicketClosed(this);
        Object.SetActive(false);
        Object.Destroy();
    }

    static void SetTexts(Label[] labels, string text)
    {
        foreach (var label in labels) label.Text = text;
    }

    static void Stamp(SceneObject stamp)
    {
        stamp.SetActive(true);
        stamp.LocalScale = new Vector3(StampScale);
        stamp.TweenScale(1, StampSeconds).Eased(Ease.InQuad);
    }

    Sequence Tear()
    {
        ESoundType.BoardingPass.Play();
        var (seconds, turned) = (boardingPassTearDuration, Vector3.UnitZ * -boardingPassTearAngle);
        return new Sequence(this)
            .Append(boardingPass.TweenLocalMove(Vector3.UnitX * boardingPassExitX, seconds).Eased(Ease.InCubic))
            .Join(boardingPass.TweenLocalEuler(turned, seconds * TurnShare).Eased(Ease.OutQuad))
            .Pause(canvasCloseDelayAfterBoardingPass);
    }

    void Decide(Action? decision)
    {
        if (!isAcceptingInput) return;
        AcceptInput(false);
        decision?.Invoke();
    }

    void AcceptInput(bool accepts) => isAcceptingInput = approve.Interactable = deny.Interactable = accepts;
}
