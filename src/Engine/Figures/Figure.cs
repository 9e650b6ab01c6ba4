using Engine.Picture;

namespace Engine.Figures;

/// <summary>
/// A person: a body on the common skeleton, posed by the <see cref="Animator"/> beside it. This file holds what can be
/// asked of it; how it is posed has a file of its own.
/// </summary>
public sealed partial class Figure : Component, IBuildsChildren
{
    /// <summary>How long <see cref="Carry"/> takes.</summary>
    public const float SecondsToCarry = Carrying.Seconds;

    /// <summary>Metres beyond which a figure is posed in every second frame, and in every third.</summary>
    const float Near = 5, Far = 10;

    /// <summary>Out of sight it is still posed now and then, for its shadow and for what hangs on its bones.</summary>
    const int FramesPerHiddenPose = 15;

    static readonly Vector3 HeadToSign = new(0, 0.31f, 0);

    static readonly (Bone Bone, string Name)[] Sockets =
    [
        (Bone.Hips, "hips"), (Bone.Chest, "chest"), (Bone.Neck, "neck"), (Bone.Head, "head"),
        (Bone.HandL, "hand_l"), (Bone.HandR, "hand_r"),
    ];

    readonly Grasp?[] grasps = new Grasp?[2];
    readonly Carrying?[] carried = new Carrying?[2];
    ModelFile body = null!;
    Animator? animator;
    SkinnedMesh? skin;
    SceneObject[]? sockets;
    Rig? rig;
    Face? face;
    (string Name, Expression Expression, float Until)? passing;
    float lastPosed;

    /// <summary>Who it is. Another body keeps the pose and all that hangs on the bones.</summary>
    [Authored]
    public ModelFile Body
    {
        get => body;
        set
        {
            (body, rig) = (value, null);
            if (skin is not null) Dress();
        }
    }

    /// <summary>The expression that it has while no clip asks for another.</summary>
    [Authored] public string Temper { get; set; } = "calm";

    /// <summary>
    /// Its own way to wear a look, one of the clips' manners. Whoever has none keeps a level head and the plain looks.
    /// </summary>
    [Authored] public string? Manner { get; set; }

    /// <summary>Whether a lap belt lies across it while it sits.</summary>
    [Authored] public bool WearsBelt { get; set; }

    /// <summary>The place in the world that head and eyes turn to.</summary>
    [Authored] public Vector3 LookPoint { get; set; }

    /// <summary>The place that the eyes turn to instead, as far as they get, if the head keeps away from it.</summary>
    public Vector3? EyesOn { get; set; }

    /// <summary>From 0 to 1: how far they follow <see cref="LookPoint"/> instead of the clip.</summary>
    [Authored(Min = 0, Max = 1)] public float LookWeight { get; set; }

    /// <summary>A surface before it that its hands stay above.</summary>
    public Table? Table { get; set; }

    /// <summary>
    /// From 0 to 1: how far the lap is left to what lies there. Hands that belong on the thighs are folded before the
    /// belly, and the shoulders don't turn to what it looks at, or hands on the armrests would come along.
    /// </summary>
    public float LapFree { get; set; }

    /// <summary>Degrees by which its back rest is tipped. It leans along, as far as the clip does not.</summary>
    public float Recline { get; set; }

    /// <summary>
    /// Metres by which it gets up from its seat, or sinks into it below zero. Feet stay on the floor, and hands on what
    /// they lie on.
    /// </summary>
    public float Raised { get; set; }

    /// <summary>Degrees by which its shoulders are turned to its right while it sits. Head and hands stay.</summary>
    public float Turned { get; set; }

    /// <summary>When the lips stop moving.</summary>
    public float SpeaksUntil { get; private set; }

    /// <summary>What draws it.</summary>
    public SkinnedMesh Skin => skin ??= Object.Get<SkinnedMesh>() ?? Object.Add<SkinnedMesh>();

    /// <summary>How large the body is; 1 is an adult of 1.73 m.</summary>
    public float Size => Rig.Physique.Size;

    internal int FramesPerPose =>
        !Skin.IsSeen ? FramesPerHiddenPose : Skin.Distance < Near ? 1 : Skin.Distance < Far ? 2 : 3;

    Animator Animator => animator ??= Object.Require<Animator>();

    Rig Rig => rig ??= new Rig(World.Local<Physiques>().Of(body, Animator.Table.Clips));

    SceneObject[] SocketObjects => sockets ??=
        [.. Sockets.Select(socket => Object.Find(socket.Name) ?? new SceneObject(socket.Name, Object))];

    /// <summary>
    /// The child that follows hips, chest, neck, head or a hand. A hand's lies in its grip: y towards the thumb, z out
    /// of the palm. The head's grows with the head.
    /// </summary>
    public SceneObject Socket(Bone bone)
    {
        for (var i = 0; i < Sockets.Length; i++)
            if (Sockets[i].Bone == bone) return SocketObjects[i];
        throw new ArgumentException($"nothing can hang on {bone}", nameof(bone));
    }

    /// <summary>Where a joint of the body or its eyes were in the world when it was last posed.</summary>
    public Vector3 PlaceOf(Bone bone) => Object.ToWorld(Rig.PlaceOf(bone));

    /// <summary>Where in the world the tip of a sign about it belongs: just over the hair.</summary>
    public Vector3 OverHead => PlaceOf(Bone.Head) + HeadToSign;

    /// <summary>Where in the world something lies on both thighs, two thirds of the way to the knees.</summary>
    public Vector3 Lap
    {
        get
        {
            var hips = Rig.PlaceOf(Bone.ThighL) + Rig.PlaceOf(Bone.ThighR);
            var knees = Rig.PlaceOf(Bone.ShinL) + Rig.PlaceOf(Bone.ShinR);
            var thighs = Vector3.Lerp(hips, knees, 2 / 3f) / 2;
            return Object.ToWorld(new Vector3(0, thighs.Y + Rig.Physique.ThighThickness, thighs.Z));
        }
    }

    /// <summary>
    /// Closes a hand round something upright and round, whatever the clips ask for, as long as that is shown in it.
    /// </summary>
    /// <param name="hand">The left or the right one.</param>
    /// <param name="thing">Hangs on the hand's socket.</param>
    /// <param name="radius">Metres, where the fingers lie.</param>
    /// <param name="rim">Metres up to where one drinks from it, which hands of any size bring to the lips.</param>
    public void Grasp(Bone hand, SceneObject thing, float radius, float rim = 0) =>
        grasps[hand - Bone.HandL] = new Grasp(thing, radius, rim, Clock.Time);

    /// <summary>
    /// Lets a hand take something that is brought to where it is: it turns to that, and closes as it arrives.
    /// </summary>
    /// <param name="hand">The left or the right one.</param>
    /// <param name="thing">How it will lie in it.</param>
    /// <param name="seconds">Until it arrives.</param>
    /// <returns>Where in the world it has to arrive.</returns>
    public Vector3 Take(Bone hand, InHand thing, float seconds)
    {
        var (side, place) = (hand - Bone.HandL, Object.ToLocal(Socket(hand).Position));
        var toThing = thing.FromGrip(side, 0);
        carried[side] = new Carrying(place - toThing.Flat(), thing, Clock.Time + seconds);
        return Object.ToWorld(place with { Y = place.Y + toThing.Y });
    }

    /// <summary>
    /// Takes what has just arrived in a hand to a place in the world, after <see cref="SecondsToCarry"/>. There the
    /// hand opens.
    /// </summary>
    /// <returns>Where in the world it lies now.</returns>
    public Vector3 Carry(Bone hand, Vector3 to)
    {
        var side = hand - Bone.HandL;
        if (carried[side] is not { Thing: var thing } taken) return to;
        carried[side] = taken with { To = Object.ToLocal(to) - thing.FromGrip(side, 1) };
        return Socket(hand).ToWorld(thing.PlaceIn(side));
    }

    /// <summary>What <see cref="Show"/> has put on, for as long as it lasts.</summary>
    public string? PassingExpression => Clock.Time < passing?.Until ? passing.Value.Name : null;

    /// <summary>Puts on an expression for some seconds, whatever the clips ask for.</summary>
    public void Show(string expression, float seconds) =>
        passing = (expression, Animator.Table.Clips.Expressions[expression], Clock.Time + seconds);

    /// <summary>Moves the lips for some seconds, whatever the clips ask for, unless a hand is at the mouth.</summary>
    public void Speak(float seconds) => SpeaksUntil = Clock.Time + seconds;

    public void BuildChildren() => _ = SocketObjects;

    public override void Check(Problems problems)
    {
        if (body is { Skin: null }) problems.Add("", "the body has no bones");
        if (Object.Get<Animator>() is not { } beside) problems.Add("", "it needs an Animator beside it");
        else if (beside.Table?.Clips.Expressions.ContainsKey(Temper) == false)
            problems.Add("", $"there is no expression \"{Temper}\"");
        else if (Manner is not null && beside.Table?.Clips.Manners.ContainsKey(Manner) == false)
            problems.Add("", $"there is no manner \"{Manner}\"");
    }

    protected override void OnEnable()
    {
        Dress();
        World.Local<FigureSystem>().Add(this, WhileEnabled);
    }

    void Dress()
    {
        if (Skin.Body != body)
        {
            var person = Cast.Find(body);
            Skin.Body = body;
            (Skin.Pattern, Skin.PatternColor) = (person?.Pattern ?? default, person?.PatternColor ?? default);
            Skin.Cloth = person?.Cloth ?? Color.White;
        }

        Animator.BodySize = Size;
        Socket(Bone.Head).LocalScale = new Vector3(Rig.Physique.HeadSize);
        TakePose();
    }

    /// <summary>Measures each body once.</summary>
    sealed class Physiques
    {
        readonly Dictionary<(ModelFile, ClipFile), Physique> known = [];

        public Physique Of(ModelFile body, ClipFile clips) =>
            known.TryGetValue((body, clips), out var physique) ? physique : known[(body, clips)] = new(body, clips);
    }
}
