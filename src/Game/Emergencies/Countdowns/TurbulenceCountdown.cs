/*
 * Running out of time only raises TurbulenceTaskFailed; the handler here then stops the countdown,
 * books the loss and ends the turbulence.
 */
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Times the first aid for somebody whom turbulence has hurt, and scores it.</summary>
public sealed class TurbulenceCountdown : CountdownBase
{
    NpcPassenger? targetPassenger;

    public void SetTargetPassenger(NpcPassenger? passenger) => targetPassenger = passenger;

    protected override void OnCreate()
    {
        EventManager.Subscribe<TurbulenceFirstAidDone>(aid =>
        {
            StopCountdown(aid.Success, LongLook);
            // Unsuccessful aid stops the countdown but neither books a score nor ends the
            // turbulence.
            if (aid.Success) Close(isWon: true);
        }, WhileAlive);
        EventManager.Subscribe<TurbulenceTaskFailed>(failed =>
        {
            if (!Concerns(targetPassenger, failed.Passenger)) return;
            StopCountdown(isWon: false, ShortLook);
            Close(isWon: false);
        }, WhileAlive);
    }

    protected override void OnTimeout() => EventManager.Trigger(new TurbulenceTaskFailed(targetPassenger));

    /// <summary>
    /// Both outcomes come through here, so the turbulence stops after a loss as well as after a
    /// win.
    /// </summary>
    static void Close(bool isWon)
    {
        Book(SatisfactionType.TurbulenceFirstAid, isWon);
        TurbulenceManager.Instance.StopTurbulence();
    }
}
