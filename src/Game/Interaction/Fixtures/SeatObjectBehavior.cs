using Sunmerra.Core;
using Sunmerra.Levels;

namespace Sunmerra.Interaction;

/// <summary>The back rest of a passenger seat. It reclines for a meal or a nap, and tips right back for a task.</summary>
public sealed class SeatObjectBehavior : SeatBack
{
    public bool IsServeReclined { get; private set; }

    public bool IsSleepReclined { get; private set; }

    /// <summary>Tipped back and waiting for the player.</summary>
    public bool IsAwaitingFixSeat { get; private set; }

    protected override ESoundType DefaultPrimarySound => ESoundType.SeatFixing;

    public void ReclineForServe()
    {
        IsServeReclined = true;
        TweenRecline(7.5f, 0.5f).Eased(Ease.OutCubic);
    }

    public void ResetReclineForServe()
    {
        IsServeReclined = false;
        Raise();
    }

    public void ReclineForSleep()
    {
        if (IsAwaitingFixSeat) return;
        (IsServeReclined, IsSleepReclined) = (false, true);
        TipBack();
    }

    public void ResetReclineForSleep(bool immediate)
    {
        if (!IsSleepReclined) return;
        IsSleepReclined = false;
        if (IsAwaitingFixSeat) return;
        if (immediate) SetRecline(0);
        else Raise();
    }

    /// <summary>Tips it back with its passenger and offers it to the player.</summary>
    public void LayDown()
    {
        (IsSleepReclined, IsAwaitingFixSeat) = (false, true);
        Offer();
        TipBackWithOccupant();
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        IsAwaitingFixSeat = false;
        RaiseWithOccupant();
        DataManager.Instance.UpdateSatisfaction(SatisfactionType.FixSeat);
        base.Interact();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsInteractionAvailable = false;
    }
}
