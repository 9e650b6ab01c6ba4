using System.Reflection;

namespace Engine.Figures;

/// <summary>Plays the states of a <see cref="StateTable"/> on the <see cref="Figure"/> beside it.</summary>
public sealed class Animator : Component
{
    readonly Dictionary<StateId, float> parameters = [];
    readonly HashSet<StateId> triggers = [];
    readonly Dictionary<ClipEvent, Action?> operations = [];
    readonly Pose pose = new();
    readonly Gait gait = new();
    StateTable table = null!;
    StateLayer[]? layers;
    Random? whim;

    /// <summary>Begins its whims; at 0 the world's chance does, which changes all that is drawn from it later.</summary>
    [Authored(Min = 0)] int whimSeed;

    /// <summary>A state begins; with a blend, as the blend begins.</summary>
    public event Action<StateId>? StateEntered;

    /// <summary>A state no longer shows; with a blend, as the blend ends.</summary>
    public event Action<StateId>? StateExited;

    /// <summary>What it can play. Another table begins at its start.</summary>
    [Authored]
    public StateTable Table
    {
        get => table;
        set => (table, layers) = (value, null);
    }

    /// <summary>Multiplies the pace of everything; at 0 it stands still.</summary>
    [Authored(Min = 0)] public float Speed { get; set; } = 1;

    /// <summary>How many layers its table has.</summary>
    public int LayerCount => Layers.Length;

    /// <summary>Chance that only changes how things look, kept apart from the chance that the rules draw on.</summary>
    internal Random Whim => whim ??= new Random(whimSeed > 0 ? whimSeed : Chance.Range(0, int.MaxValue));

    /// <summary>How large the body is against the one for which the clips are made.</summary>
    internal float BodySize { get; set; } = 1;

    StateLayer[] Layers => layers ??=
        [.. table.States.Select((states, index) => new StateLayer(this, states, table.Layers[index].Start))];

    /// <summary>Whether there is such a layer and it has the state.</summary>
    public bool HasState(StateId state, int layer = 0) => layer < LayerCount && Layers[layer].Find(state) is not null;

    /// <summary>The state that a layer is in; during a blend that is still the old one.</summary>
    public StateProgress Current(int layer = 0) => Layers[layer].Current.Progress;

    /// <summary>The state that a layer is blending to, if it blends.</summary>
    public StateProgress? Next(int layer = 0) => Layers[layer].Next?.Progress;

    /// <summary>Whether a layer blends from one state to another.</summary>
    public bool IsInTransition(int layer = 0) => Layers[layer].Next is not null;

    /// <summary>Switches to a state at once, also to the running one; the time counts passes of its clip.</summary>
    public void Play(StateId state, int layer = 0, float time = 0) => Start(state, layer, 0, time, inSeconds: false);

    /// <summary>Blends to a state over some seconds, beginning it so many seconds in.</summary>
    public void CrossFade(StateId state, float seconds, int layer = 0, float offset = 0) =>
        Start(state, layer, seconds, offset, inSeconds: true);

    /// <summary>
    /// Blends over a share of the current state's length, beginning the new one a share of its own in.
    /// </summary>
    public void CrossFadeByShare(StateId state, float share, int layer = 0, float offset = 0) =>
        Start(state, layer, share * Layers[layer].Current.State.Length, offset, inSeconds: false);

    /// <summary>Sets a number that the table's transitions can ask for.</summary>
    public void SetFloat(StateId parameter, float value) => parameters[parameter] = value;

    /// <summary>A parameter's number; 0 until it is set.</summary>
    public float GetFloat(StateId parameter) => parameters.GetValueOrDefault(parameter);

    /// <summary>Turns a parameter on or off.</summary>
    public void SetBool(StateId parameter, bool value) => parameters[parameter] = value ? 1 : 0;

    public bool GetBool(StateId parameter) => GetFloat(parameter) != 0;

    /// <summary>Turns a parameter on until a transition uses it.</summary>
    public void SetTrigger(StateId parameter) => triggers.Add(parameter);

    protected override void OnEnable()
    {
        gait.Forget();
        World.Local<FigureSystem>().Add(this, WhileEnabled);
    }

    internal void Advance(float seconds)
    {
        if (seconds <= 0) return;
        var body = Layers[0];
        gait.Advance(Object, body.Next ?? body.Current, BodySize, seconds);
        foreach (var layer in Layers) layer.Advance(seconds * Speed);
    }

    /// <summary>The pose of this moment, from all layers or from those up to one. Good until the next call.</summary>
    internal Pose PoseUpTo(StateLayer? last)
    {
        pose.Rest();
        foreach (var layer in Layers)
        {
            layer.LayOver(pose, gait);
            if (layer == last) break;
        }

        return pose;
    }

    internal FaceCue Face(Expression usual)
    {
        var cue = new FaceCue(usual, null);
        foreach (var layer in Layers) cue = (layer.Next ?? layer.Current).LayOver(cue);
        return cue;
    }

    internal bool Take(StateId parameter, float wanted) => triggers.Remove(parameter) || GetFloat(parameter) == wanted;

    internal void Entered(StateId state) => StateEntered?.Invoke(state);

    internal void Exited(StateId state) => StateExited?.Invoke(state);

    /// <summary>
    /// Calls the first component beside it that has the operation. Many bodies have no use for an event.
    /// </summary>
    internal void Announce(ClipEvent moment)
    {
        if (!operations.TryGetValue(moment, out var operation)) operations[moment] = operation = Bind(moment);
        operation?.Invoke();
    }

    Action? Bind(ClipEvent moment)
    {
        Type[] arguments = moment.Number is null ? [] : [typeof(int)];
        foreach (var component in Object.Components)
        {
            var method = component.GetType()
                .GetMethod(moment.Operation, BindingFlags.Public | BindingFlags.Instance, arguments);
            if (method is null || method.ReturnType != typeof(void)) continue;
            if (moment.Number is not { } number) return method.CreateDelegate<Action>(component);
            var operation = method.CreateDelegate<Action<int>>(component);
            return () => operation(number);
        }

        return null;
    }

    void Start(StateId id, int layer, float fade, float offset, bool inSeconds)
    {
        if (Layers[layer].Find(id) is not { } state)
        {
            EngineLog.Warning($"{Object.Name} cannot play \"{id}\": layer {layer} of {table.Name} has no such state");
            return;
        }

        // Nobody sees a hidden body change, and it should not come back in the middle of a blend.
        Layers[layer].Start(state, Object.IsActive ? fade : 0, inSeconds ? offset / state.Length : offset);
    }
}
