namespace Engine.Bodies;

/// <summary>Tells triggers who comes and goes. Only those that somebody listens to cost anything.</summary>
sealed class TriggerSystem : WorldSystem
{
    readonly List<TriggerVisitors> watched = [];

    public override Phase Phase => Phase.Bodies;

    public TriggerVisitors Watch(Shape trigger)
    {
        watched.Add(new(trigger));
        return watched[^1];
    }

    public override void Step()
    {
        if (Clock.Delta <= 0) return;
        watched.RemoveAll(static visitors => !visitors.Trigger.IsAlive());
        // Listeners may start to watch further triggers.
        for (int index = 0; index < watched.Count; index++) watched[index].Step();
    }
}
