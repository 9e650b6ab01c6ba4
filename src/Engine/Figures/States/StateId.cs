namespace Engine.Figures;

/// <summary>The name of a state or a parameter, hashed once so that it is cheap to compare and to look up.</summary>
public readonly struct StateId(string name) : IEquatable<StateId>
{
    readonly int hash = name.GetHashCode(StringComparison.Ordinal);

    /// <summary>As it stands in the state table; null for "no state".</summary>
    public string? Name { get; } = name;

    /// <summary>Lets a name stand wherever a state is asked for.</summary>
    public static implicit operator StateId(string name) => new(name);

    /// <summary>Whether both name the same.</summary>
    public static bool operator ==(StateId left, StateId right) => left.Equals(right);

    /// <summary>Whether they differ.</summary>
    public static bool operator !=(StateId left, StateId right) => !left.Equals(right);

    public bool Equals(StateId other) => hash == other.hash && Name == other.Name;

    public override bool Equals(object? obj) => obj is StateId other && Equals(other);

    public override int GetHashCode() => hash;

    public override string ToString() => Name ?? "";
}

/// <summary>How far a state has got.</summary>
/// <param name="Id">Which state.</param>
/// <param name="NormalizedTime">Passes of its clip: 1 at the end of the first, and growing on from there.</param>
/// <param name="Loops">Whether its clip begins anew at its end.</param>
/// <param name="Clip">What it plays, if anything.</param>
public readonly record struct StateProgress(StateId Id, float NormalizedTime, bool Loops, Clip? Clip = null);
