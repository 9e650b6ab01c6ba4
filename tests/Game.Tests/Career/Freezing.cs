using Sunmerra.Emergencies;
using Tests.Flights;

namespace Tests.Career;

/// <summary>Stands and stares until an emergency's clock has run out, if told to.</summary>
sealed class Freezing : Skill
{
    public Predicate<CountdownBase> Before { get; set; } = _ => false;

    public override Occasion Occasion => Occasion.Work;

    public override int Urgency => 100;

    public override bool Applies => World.First<CountdownBase>() is { } clock && clock.GetRemainingSeconds() > 0
        && Before(clock);

    public override void Act() => Body.Stand();
}
