namespace Sunmerra.Passengers;

/// <summary>
/// Picks at random, but tries others before those of the last pick, so that one person does not get every task.
/// </summary>
sealed class PassengerPicker
{
    readonly HashSet<NpcPassenger> recent = [];

    /// <summary>Takes so many out of the candidates, without regard to earlier picks.</summary>
    public static List<NpcPassenger> TakeOut(List<NpcPassenger> candidates, int count)
    {
        WarnIfShort(count, candidates.Count, "assignments");
        Chance.Shuffle(candidates);
        var taken = candidates.Take(count).ToList();
        candidates.RemoveRange(0, taken.Count);
        return taken;
    }

    public List<NpcPassenger> Pick(IEnumerable<NpcPassenger> candidates, int count, string purpose)
    {
        var shuffled = candidates.ToList();
        WarnIfShort(count, shuffled.Count, $"{purpose} assignments");
        Chance.Shuffle(shuffled);
        var picked = shuffled.OrderBy(recent.Contains).Take(count).ToList();
        if (picked.Count > 0)
            Remember(picked);
        return picked;
    }

    public NpcPassenger? PickOne(IEnumerable<NpcPassenger> candidates)
    {
        var preferred = PreferFresh(candidates);
        if (preferred.Count == 0)
            return null;
        var passenger = Chance.Pick(preferred);
        Remember([passenger]);
        return passenger;
    }

    /// <summary>Leaves out those of the last pick, unless there is nobody else.</summary>
    public List<NpcPassenger> PreferFresh(IEnumerable<NpcPassenger> candidates)
    {
        var all = candidates.ToList();
        var fresh = all.FindAll(passenger => !recent.Contains(passenger));
        return fresh.Count > 0 ? fresh : all;
    }

    public void Remember(IEnumerable<NpcPassenger> picked)
    {
        recent.Clear();
        recent.UnionWith(picked);
    }

    public void Forget() => recent.Clear();

    static void WarnIfShort(int wanted, int available, string what)
    {
        if (available > 0 && available < wanted)
            Log.Warning($"PassengerAssignmentService: requested {wanted} {what} " +
                $"but only {available} eligible passengers remain.");
    }
}
