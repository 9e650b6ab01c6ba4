using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Answers from the <see cref="AnimatorTransitionBake"/>, which it reads once.</summary>
public sealed class AnimatorTransitionLookup
{
    const string BakeName = "AnimatorTransitionBake";

    static readonly StateId Idle1 = PassengerStates.IdleTransition(1), Idle2 = PassengerStates.IdleTransition(2);

    readonly Dictionary<(string Table, StateId From), AnimatorTransitionBake.Entry> rows = [];

    /// <summary>Without a table, or with one of another layout, it knows no timings.</summary>
    public AnimatorTransitionLookup()
    {
        var bake = Content.FindAsset<AnimatorTransitionBake>(BakeName);
        if (bake?.SchemaVersion != AnimatorTransitionBake.CurrentSchemaVersion) return;
        foreach (var row in bake.Entries)
            if (row.FromStateName != "" && row.ControllerName != "")
                rows[(row.ControllerName, row.FromStateName)] = row;
    }

    /// <summary>The timing from a state to the first idle.</summary>
    public static bool TryGet(Animator? animator, StateId from, out IdleTiming timing) =>
        TryGet(animator, from, default, out timing);

    /// <summary>
    /// The timing from a state to an idle. A table that only replaces clips has its original's timings.
    /// </summary>
    public static bool TryGet(Animator? animator, StateId from, StateId toIdle, out IdleTiming timing)
    {
        timing = default;
        var rows = World.Local<AnimatorTransitionLookup>().rows;
        if (!animator.IsAlive() || !rows.TryGetValue((animator.Table.Original.Name, from), out var row)) return false;
        timing = toIdle == Idle1 ? row.Idle1 : toIdle == Idle2 ? row.Idle2 : row.Idle0;
        return true;
    }
}
