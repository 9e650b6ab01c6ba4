using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>An offer that makes the coming flight worth more. Taken or left, the way to the flight goes on.</summary>
public abstract class FlightOfferPopup : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Button noThanksButton = null!;
    [Child] Label salaryBonusText = null!;
    [Child] Label xpBonusText = null!;
    [Child] Label contentMoneyBonusText = null!;

    Action? onClosed;

    /// <summary>Ends with the answer.</summary>
    protected Scope WhileUnanswered { get; } = new();

    /// <summary>What the offer is worth.</summary>
    protected abstract FlightBuffConfigSO Worth { get; }

    /// <summary>Makes the offer; <paramref name="closed"/> is called once, after the answer.</summary>
    public virtual void Show(Action closed)
    {
        WhileUnanswered.Dispose();
        onClosed = closed;
        SetTaken(false);
        salaryBonusText.Text = Percent(Worth.EndRewardPercent);
        xpBonusText.Text = Percent(Worth.XpPercent);
        contentMoneyBonusText.Text = Percent(Worth.ContentBudgetPercent);
        panelAnimator.OpenInFront();
    }

    /// <summary>Leaves the offer. While it is still opening, Escape was meant for the one before.</summary>
    public void OnNoThanksClicked()
    {
        if (panelAnimator.IsOpen) Answer(isTaken: false);
    }

    protected override void OnCreate() => noThanksButton.Clicked.Add(OnNoThanksClicked);

    protected override void OnDisable() => WhileUnanswered.Dispose();

    /// <summary>Switches what is offered on or off for the coming flight.</summary>
    protected abstract void SetTaken(bool isTaken);

    /// <summary>Closes the popup; only the first answer counts.</summary>
    protected void Answer(bool isTaken)
    {
        if (onClosed is not { } goOn)
            return;
        onClosed = null;
        WhileUnanswered.Dispose();
        SetTaken(isTaken);
        panelAnimator.Close();
        goOn();
    }

    static string Percent(float share) => $"+{Maths.RoundToInt(share * 100)}%";
}
