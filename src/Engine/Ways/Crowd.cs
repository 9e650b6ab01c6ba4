namespace Engine.Ways;

/// <summary>Moves all walkers once a frame and decides who waits for whom.</summary>
sealed class Crowd : WorldSystem
{
    /// <summary>Metres of its way that a walker looks ahead, and in how many places.</summary>
    const float Foresight = 0.9f;
    const int Glances = 6;

    readonly List<WayBlocker> blockers = [];
    readonly List<Walker> walkers = [];

    public override Phase Phase => Phase.Ways;

    public void Add(WayBlocker blocker)
    {
        blockers.Add(blocker);
        if (blocker is Walker walker)
            walkers.Add(walker);
    }

    public void Remove(WayBlocker blocker)
    {
        blockers.Remove(blocker);
        if (blocker is Walker walker)
            walkers.Remove(walker);
    }

    public override void Step()
    {
        if (walkers.Count == 0 || Clock.Delta <= 0)
            return;

        foreach (var blocker in blockers)
            blocker.Place = Ground.Of(blocker.Object.Position);
        foreach (var walker in walkers)
            LookAhead(walker);
        foreach (var walker in walkers)
        {
            if (walker.HasLostPatience || walker.IsHeldUp && IsFirstOfRing(walker))
                walker.SqueezePast();
        }
        foreach (var walker in walkers)
            walker.Move(Clock.Delta);
    }

    /// <summary>Tells a walker of the nearest blocker on its way.</summary>
    void LookAhead(Walker walker)
    {
        walker.Plan();
        walker.InTheWay = null;
        if (!walker.IsUnderWay)
            return;

        var nearest = Foresight + 2 * walker.Radius;
        foreach (var other in blockers)
        {
            var distance = Vector2.Distance(walker.Place, other.Place);
            if (distance < nearest && other != walker && !walker.IsPassing(other) && IsOnTrack(walker, other))
                (walker.InTheWay, nearest) = (other, distance);
        }
    }

    static bool IsOnTrack(Walker walker, WayBlocker other)
    {
        // Only coming nearer counts: two who already stand close can always walk apart.
        var limit = MathF.Min(walker.Radius + other.Radius, Vector2.Distance(walker.Track.Place, other.Place) - 0.01f);
        for (var glance = 1; glance <= Glances; glance++)
        {
            if (Vector2.Distance(walker.Track.Ahead(Foresight * glance / Glances), other.Place) < limit)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Walkers who wait for each other in a ring would wait for ever: the one nearest to its goal goes.
    /// </summary>
    bool IsFirstOfRing(Walker walker)
    {
        var other = walker.InTheWay as Walker;
        for (var count = 0; count < walkers.Count && other is { IsHeldUp: true }; count++)
        {
            if (other == walker)
                return true;
            if (other.RemainingDistance < walker.RemainingDistance)
                return false;
            other = other.InTheWay as Walker;
        }
        return false;
    }
}
