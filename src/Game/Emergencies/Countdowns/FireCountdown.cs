/*
 * Turns fire events into the end of the countdown and a score; running out of time only raises
 * FireTaskFailed, which the handler here then treats like a failure raised elsewhere.
 */
using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>Times a fire, and scores it.</summary>
public sealed class FireCountdown : CountdownBase
{
    FireArea? activeFireArea;

    public void SetActiveFireArea(FireArea? area) => activeFireArea = area;

    protected override void OnCreate()
    {
        EventManager.Subscribe<FireExtinguished>(fire =>
        {
            StopCountdown(fire.Success, LongLook);
            // Without success nothing is booked here: the ceiling extinguisher reports that only
            // after a FireTaskFailed, whose handler below books the loss.
            if (fire.Success) Book(SatisfactionType.ExtinguishFire, isWon: true);
        }, WhileAlive);
        EventManager.Subscribe<FireTaskFailed>(failed =>
        {
            if (!Concerns(activeFireArea, failed.FireArea)) return;
            StopCountdown(isWon: false, ShortLook);
            Book(SatisfactionType.ExtinguishFire, isWon: false);
        }, WhileAlive);
    }

    protected override void OnTimeout() => EventManager.Trigger(new FireTaskFailed(activeFireArea));
}
