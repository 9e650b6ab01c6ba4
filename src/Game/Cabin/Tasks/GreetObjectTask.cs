/*
 * Activates the objects of a class, plays a sound as they are used and counts down twenty seconds
 * in the task list. With tracking on, the score learns before the countdown how many greetings to
 * expect, and after it that the missing ones are to be charged.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// Gives the player twenty seconds to greet the objects of one class; those left out count as missed.
/// </summary>
public sealed class GreetObjectTask : TargetedTask
{
    const int WindowSeconds = 20;

    /// <summary>Whether a missed greeting costs satisfaction.</summary>
    [Authored] public bool TrackOpportunity { get; init; } = true;

    /// <summary>What a greeting scores.</summary>
    [Authored] public SatisfactionType OpportunityType { get; init; } = SatisfactionType.Greeting;

    protected override bool OutlastsForcedEnd => true;

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (OpportunityType == SatisfactionType.Greeting) World.First<IGreetedGuests>()?.OfferGreeting(run.Scope);
        run.Activate(type);
        var targets = TaskTargets.Objects(type);
        foreach (var target in targets.OfType<InteractableObject>()) run.WhenUsed(target, () => SoundType.Play());
        run.ShowProgress(-1, -1);

        if (TrackOpportunity) FlightScore.Current.Expect(OpportunityType, targets.Count);
        await CountDown(token);
        if (TrackOpportunity) FlightScore.Current.StopExpecting(OpportunityType, chargeMissing: true);
    }

    async Task CountDown(CancellationToken token)
    {
        // A fixed end keeps late frames from adding up. Begun at 100 it is 120: the text goes from
        // 20 to 19 at 101, and "1 second left" stands from 119 until 120.
        var end = Clock.Time + WindowSeconds;
        for (var left = WindowSeconds; left > 0; left--)
        {
            ITaskList.Current?.UpdateTaskDescription(TaskName, left == 1 ? "1 second left" : $"{left} seconds left");
            await Wait.Until(() => Clock.Time >= end - left + 1, token);
        }
    }
}
