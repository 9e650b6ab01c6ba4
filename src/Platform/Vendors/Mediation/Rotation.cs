namespace Platform.Vendors;

/// <summary>Deals a list out in shuffled rounds: all come before any comes again, and none twice in a row.</summary>
sealed class Rotation<T>(Random dice) where T : class
{
    readonly List<T> round = [];
    T? last;

    public T Next(IEnumerable<T> all)
    {
        if (round.Count == 0) round.AddRange(all);
        var fresh = round.FindAll(candidate => candidate != last);
        last = fresh.Count > 0 ? fresh[dice.Next(fresh.Count)] : round[0];
        round.Remove(last);
        return last;
    }
}
