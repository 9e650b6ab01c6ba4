using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>A passenger's back rest. It reclines for a pillow or a nap, and tips right back for a task.</summary>
public sealed class SeatObjectBehavior : SeatBack
{
    /// <summary>A little reclined, for a passenger who was given a pillow.</summary>
    public bool IsServeReclined { get; private set; }

    /// <summary>Far reclined, for a sleeper.</summary>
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

    /// <summary>Reclines it at once, unless it waits for the player.</summary>
    public void ReclineForSleep()
    {
        if (IsAwaitingFixSeat) return;
        (IsServeReclined, IsSleepReclined) = (false, true);
        TipBack();
    }

    /// <summary>Ends a nap. A back rest that waits for the player stays down.</summary>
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
        // Over the back rest it would seem to mean whoever sits behind. An empty one has it there.
        Marker.Whose = Object.GetInParents<SeatController>()?.Sitter;
        Offer();
        TipBackWithOccupant();
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        IsAwaitingFixSeat = false;
        RaiseWithOccupant();
        FlightScore.Current.Add(SatisfactionType.FixSeat);
        base.Interact();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsInteractionAvailable = false;
    }
}
