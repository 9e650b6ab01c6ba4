using Engine.Picture;

namespace Engine.Figures;

/// <summary>A person: a body on the common skeleton, posed by the <see cref="Animator"/> beside it.</summary>
public sealed class Figure : Component, IBuildsChildren
{
    /// <summary>How long <see cref="Carry"/> takes.</summary>
    public const float SecondsToCarry = Carrying.Seconds;

    /// <summary>Metres beyond which a figure is posed in every second frame, and in every third.</summary>
    const float Near = 5, Far = 10;

    /// <summary>Out of sight it is still posed now and then, for its shadow and for what hangs on its bones.</summary>
    const int FramesPerHiddenPose = 15;

    /// <summary>How firmly a hand is at the head when it covers the mouth.</summary>
    const float HandAtMouth = 0.3f;

    /// <summary>
    /// How much less its eyes follow a point while a hand is there, since the head doesn't: they would roll up.
    /// </summary>
    const float EyesAtMouth = 0.7f;

    /// <summary>Whoever gets up comes ahead by this share of it, or the legs would go through the cushion.</summary>
    const float AheadPerRise = 0.3f;

    /// <summary>The lap belt tips by this share with whoever leans aside, or their top would come through.</summary>
    const float BeltPerAside = 0.25f;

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
    bool hasHandAtHead;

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
    /// Degrees by which it leans to its right while it sits. Hands stay where they are, unless they are at the face.
    /// </summary>
    public float Aside { get; set; }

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

    /// <summary>Doesn't blink for so many seconds.</summary>
    public void KeepEyesOpen(float seconds) => face?.KeepOpen(seconds);

    /// <summary>Takes the animator's pose now, without waiting for its turn.</summary>
    public void TakePose()
    {
        var seconds = Clock.Time - lastPosed;
        lastPosed = Clock.Time;
        var (rig, pose) = (Rig, Animator.PoseUpTo(null));
        var seated = pose.Channels[Pose.Hips].W;
        if (seated > 0 && rig.Physique.DanglingLegs is { } legs) Dangle(pose, legs, seated);
        if (LapFree > 0) ClearLap(pose);
        if (Recline > 0) LeanBack(pose, Recline * seated);

        // A hand at the mouth would be left behind by a head that turns away.
        var handAtHead = Math.Max(pose.Channels[Pose.PinL].Y, pose.Channels[Pose.PinR].Y);
        var look = Maths.SmoothStep(LookWeight) * (1 - handAtHead);
        hasHandAtHead = handAtHead > HandAtMouth;
        var point = LookWeight > 0 ? Object.ToLocal(LookPoint) : default;
        if (look > 0 && Manner is not null) TurnShoulders(pose, point, look * (1 - LapFree));
        var raised = Raised * seated;
        var way = new Vector3(0, raised, MathF.Max(0, raised) * AheadPerRise);
        pose.Channels[Pose.Hips] += new Vector4(way / Size, 0);
        rig.Take(pose);
        if (raised != 0) Leaning.KeepLimbs(rig, pose, way);
        if (rig.Physique.DanglingLegs is not null) Leaning.Kneel(rig, seated);
        if (Aside != 0 || Turned != 0) Leaning.Bend(rig, pose, Aside * seated, bowed: 0, Turned * seated);
        face ??= new Face(Animator.Whim);
        face.TurnHead(rig, point, look, isAtEase: Manner is not null, seconds);
        if (seated < 1) Stooping.Fit(rig, Object, World.Local<Overhangs>());
        Limbs.Fit(rig, pose, Table);
        CloseHands(rig, pose);
        rig.RoundJoints();
        var viewer = Manner is null ? null : Camera.Main?.View.Position;
        var eyesLook = LookWeight * (1 - handAtHead * EyesAtMouth);
        var sight = EyesOn is { } seen ? Object.ToLocal(seen) : point;
        face.Pose(rig, Cue(), sight, eyesLook, viewer is { } eye ? Object.ToLocal(eye) : null, seconds);
        rig.Hang(Bone.Belt, Rotations.Euler(0, 0, -Aside * seated * BeltPerAside));
        rig.Hang(Bone.BeltAnchor, Quaternion.Identity, Quaternion.Conjugate(rig.TurnOf(Bone.Hips)).Turn(-way));

        rig.Write(Skin.Bones, face.Mouth, WearsBelt && seated > 0.97f);
        Skin.Posed();
        MoveSockets(rig);
    }

    /// <inheritdoc/>
    public void BuildChildren() => _ = SocketObjects;

    /// <inheritdoc/>
    public override void Check(Problems problems)
    {
        if (body is { Skin: null }) problems.Add("", "the body has no bones");
        if (Object.Get<Animator>() is not { } beside) problems.Add("", "it needs an Animator beside it");
        else if (beside.Table?.Clips.Expressions.ContainsKey(Temper) == false)
            problems.Add("", $"there is no expression \"{Temper}\"");
        else if (Manner is not null && beside.Table?.Clips.Manners.ContainsKey(Manner) == false)
            problems.Add("", $"there is no manner \"{Manner}\"");
    }

    /// <inheritdoc/>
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

    /// <summary>Takes the legs from the clip and leaves the hips to the pose.</summary>
    static void Dangle(Pose pose, Clip legs, float seated)
    {
        var (place, turn) = (pose.Channels[Pose.Hips], pose.Channels[(int)Bone.Hips]);
        legs.LayOver(pose, Clock.Time / legs.Length, mirrored: false, seated);
        (pose.Channels[Pose.Hips], pose.Channels[(int)Bone.Hips]) = (place, turn);
    }

    /// <summary>A hand on its way to a thigh or from there passes above what lies on it.</summary>
    void ClearLap(Pose pose)
    {
        var clips = Animator.Table.Clips.Clips;
        Fold(clips["foldLeft"], Pose.PinL);
        Fold(clips["foldRight"], Pose.PinR);

        void Fold(Clip arm, int pin) =>
            arm.LayOver(pose, 0, mirrored: false, LapFree * Maths.Clamp01(2 * pose.Channels[pin].Z));
    }

    /// <summary>The thighs stay on the seat, and the head comes forward a little to see.</summary>
    static void LeanBack(Pose pose, float degrees)
    {
        const float UprightLean = 10, HipsPerBackRest = 1.3f, NeckShare = 0.4f;
        var spine = Vector4.Normalize(pose.Channels[(int)Bone.Hips]).AsQuaternion().Turn(Vector3.UnitY);
        var ownLean = Math.Max(0, float.RadiansToDegrees(MathF.Asin(-spine.Z)) - UprightLean);
        var lean = Math.Max(0, degrees * HipsPerBackRest - ownLean);
        Pitch(Bone.Hips, -lean);
        Pitch(Bone.ThighL, lean);
        Pitch(Bone.ThighR, lean);
        Pitch(Bone.Neck, lean * NeckShare);

        void Pitch(Bone bone, float by) => pose.Channels[(int)bone] =
            (Rotations.Euler(new Vector3(by, 0, 0)) * pose.Channels[(int)bone].AsQuaternion()).AsVector4();
    }

    /// <summary>Somebody at ease turns to what they look at with the shoulders too.</summary>
    static void TurnShoulders(Pose pose, Vector3 point, float share)
    {
        const float PerYaw = 0.12f, Most = 9;
        var turn = Rotations.Yaw(Math.Clamp(point.Flat().Yaw() * PerYaw, -Most, Most) * share);
        foreach (var bone in (ReadOnlySpan<Bone>)[Bone.Spine, Bone.Chest])
            pose.Channels[(int)bone] = (turn * pose.Channels[(int)bone].AsQuaternion()).AsVector4();
    }

    void CloseHands(Rig rig, Pose pose)
    {
        for (var side = 0; side < grasps.Length; side++)
        {
            if (grasps[side] is { Thing.IsActive: true } grasp && grasp.Thing.Parent == Socket(Bone.HandL + side))
            {
                grasp.BringToLips(rig, side, pose.Channels[Pose.PinL + side].Y);
                if (Table is { } top) grasp.StandOn(top, rig, side);
                grasp.Close(rig, side);
            }
            else
            {
                carried[side]?.Lead(rig, pose, side);
            }
        }
    }

    FaceCue Cue()
    {
        var cue = Animator.Face(Animator.Table.Clips.Expressions[Temper]);
        if (Clock.Time < passing?.Until) cue = cue with { Expression = passing.Value.Expression };
        if (Clock.Time < SpeaksUntil && !hasHandAtHead)
            cue = cue with { Mouth = Face.Speaking(SpeaksUntil - Clock.Time, cue.Expression) };
        if (Manner is null) return cue;
        var own = Animator.Table.Clips.Manners[Manner];
        return cue with { Expression = own.GetValueOrDefault(cue.Expression, cue.Expression) };
    }

    void MoveSockets(Rig rig)
    {
        for (var i = 0; i < Sockets.Length; i++)
        {
            var bone = Sockets[i].Bone;
            var (place, turn) = (rig.PlaceOf(bone), rig.TurnOf(bone));
            if (bone is Bone.HandL or Bone.HandR)
            {
                var grip = rig.Physique.Grips[bone - Bone.HandL];
                (place, turn) = (place + Vector3.Transform(grip.Position, turn), turn * grip.Rotation);
            }

            (SocketObjects[i].LocalPosition, SocketObjects[i].LocalRotation) = (place, turn);
        }
    }

    /// <summary>Measures each body once.</summary>
    sealed class Physiques
    {
        readonly Dictionary<(ModelFile, ClipFile), Physique> known = [];

        public Physique Of(ModelFile body, ClipFile clips) =>
            known.TryGetValue((body, clips), out var physique) ? physique : known[(body, clips)] = new(body, clips);
    }
}
