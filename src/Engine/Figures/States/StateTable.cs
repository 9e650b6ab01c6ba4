namespace Engine.Figures;

/// <summary>The named states that an <see cref="Animator"/> can play, on layers, and the ways between them.</summary>
public sealed class StateTable : Asset
{
    /// <summary>Where its clips are. A table that is based on another needs none.</summary>
    [Authored] ClipFile? clips;

    /// <summary>The whole body first, then what lies over it.</summary>
    [Authored] List<LayerSheet> layers = [];

    /// <summary>Clips to play in place of others, by name.</summary>
    [Authored] Dictionary<string, string> replace = [];

    Dictionary<StateId, State>[]? states;

    /// <summary>A table whose states it takes over, to play them with some clips replaced.</summary>
    [Authored] public StateTable? BasedOn { get; private set; }

    /// <summary>The table that spells the states out: this one, or the one that it is based on in the end.</summary>
    public StateTable Original => BasedOn?.Original ?? this;

    /// <summary>The file with its clips.</summary>
    public ClipFile Clips => Original.clips ?? throw new InvalidOperationException($"{Name} names no clips");

    /// <summary>Its layers as they are authored.</summary>
    public IReadOnlyList<LayerSheet> Layers => Original.layers;

    internal Dictionary<StateId, State>[] States => states ??= [.. Layers.Select(LookUp)];

    public override void Check(Problems problems)
    {
        if (Original.clips is null)
        {
            problems.Add("", "it needs \"clips\" or \"basedOn\"");
            return;
        }

        var sheets = layers.SelectMany(layer => layer.States.Values);
        var played = sheets.SelectMany(state => state.Variants
            .Concat([state.Clip, state.Instead, state.Ahead, state.Aside, state.Over]));
        foreach (var name in played.OfType<string>().Concat(replace.Keys).Concat(replace.Values).Distinct())
            if (!Clips.Clips.ContainsKey(name)) problems.Add("", $"there is no clip \"{name}\"");

        foreach (var layer in layers)
        {
            var ways = layer.States.Values.SelectMany(state => state.Next).ToList();
            if (ways.Exists(way => way.To.Count == 0)) problems.Add("", "a transition leads nowhere");
            foreach (var name in ways.SelectMany(way => way.To).Append(layer.Start).Except(layer.States.Keys))
                problems.Add("", $"there is no state \"{name}\"");
        }
    }

    Dictionary<StateId, State> LookUp(LayerSheet layer) =>
        layer.States.Select(entry => new State(entry.Key, entry.Value, ClipCalled)).ToDictionary(state => state.Id);

    Clip? ClipCalled(string? name) => name is null ? null : Clips.Clips[Replaced(name)];

    string Replaced(string name) => replace.GetValueOrDefault(name) ?? BasedOn?.Replaced(name) ?? name;
}
