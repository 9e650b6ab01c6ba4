namespace Engine.Picture;

/// <summary>Knows all that can be seen in a world, and settles once a frame which camera shows it from where.</summary>
public sealed class Stage : WorldSystem
{
    readonly List<Drawn> drawn = [];
    readonly List<SkinnedMesh> bodies = [];

    public override Phase Phase => Phase.Cameras;

    /// <summary>The enabled cameras, in the order of their enabling.</summary>
    public List<Camera> Cameras { get; } = [];

    /// <summary>The enabled lightings, in the order of their enabling.</summary>
    public List<Lighting> Lightings { get; } = [];

    /// <summary>The enabled lamps.</summary>
    public List<Lamp> Lamps { get; } = [];

    /// <summary>The enabled mirrors.</summary>
    public List<Mirror> Mirrors { get; } = [];

    /// <summary>The enabled outlines that have a width.</summary>
    public List<Outline> Outlines { get; } = [];

    /// <summary>The enabled bodies.</summary>
    internal IReadOnlyList<SkinnedMesh> Bodies => bodies;

    /// <summary>Draws a camera's picture at a size. A window brings one; without, photos are blank.</summary>
    public Func<Camera, int, int, Texture>? Photographer { get; set; }

    /// <summary>
    /// Whether a window is to compile all shaders, some of them with every frame. Set it behind a loading screen, and
    /// wait for <see cref="ShadersReady"/>: what is left when that screen goes is compiled at once.
    /// </summary>
    public bool WantsShaders { get; set; }

    /// <summary>The share that is compiled. All of them where no window is played in.</summary>
    public float ShadersReady { get; set; } = 1;

    /// <summary>The camera whose picture fills the screen: of highest priority and, among equals, the latest.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? best = null;
            foreach (var camera in Cameras)
                if (camera.ShowsOnScreen && (best is null || camera.Priority >= best.Priority)) best = camera;
            return best;
        }
    }

    /// <summary>The main camera of the last frame and what it showed, for the next one to blend from.</summary>
    internal (Camera Camera, Viewpoint View)? Shown { get; private set; }

    /// <summary>Counts the fillings of draw lists.</summary>
    internal long Passes { get; set; }

    /// <summary>The lighting of a camera's own scene or, if that has none, the latest.</summary>
    public Lighting? LightingFor(Camera camera)
    {
        Lighting? latest = null;
        for (var i = Lightings.Count - 1; i >= 0; i--)
        {
            if (!camera.Shows(Lightings[i].Object)) continue;
            if (Lightings[i].Object.Scene == camera.Object.Scene) return Lightings[i];
            latest ??= Lightings[i];
        }
        return latest;
    }

    /// <summary>Adds to a list all that a camera lets through.</summary>
    public void Collect(Camera camera, DrawList list)
    {
        foreach (var compartment in Roster<Compartment>.Members) compartment.Conceal(list);
        if (list.Purpose == Purpose.Picture)
            foreach (var foreground in Roster<Foreground>.Members) foreground.Mark(list);
        if (list.Purpose == Purpose.Shadow)
            foreach (var body in bodies) MarkAsCarried(body.Object, list.Pass);
        foreach (var thing in drawn)
        {
            list.AddsPeople = thing.CarriedIn == list.Pass;
            list.AddsForeground = thing.InFrontIn == list.Pass;
            if (thing.ConcealedFrom == list.Pass || (list.AddsPeople && !list.TakesBodies)) continue;
            if (camera.Shows(thing.Object)) thing.AddTo(list);
        }
        list.Finish();
    }

    public override void Step()
    {
        var camera = MainCamera;
        if (camera is not null && Shown is { } before && before.Camera != camera) camera.TakeOver(before.View);
        camera?.AdvanceBlend();
        Shown = camera is null ? null : (camera, camera.View);
        TellBodies();
    }

    internal void Add(Drawn thing)
    {
        thing.StageIndex = drawn.Count;
        drawn.Add(thing);
        if (thing is SkinnedMesh body) bodies.Add(body);
    }

    internal void Remove(Drawn thing)
    {
        var last = drawn[^1];
        (drawn[thing.StageIndex], last.StageIndex) = (last, thing.StageIndex);
        drawn.RemoveAt(drawn.Count - 1);
        if (thing is SkinnedMesh body) bodies.Remove(body);
    }

    /// <summary>A book in a hand is as restless as its reader, so its shadow goes with those of people.</summary>
    static void MarkAsCarried(SceneObject root, long pass)
    {
        foreach (var component in root.Components)
            if (component is Drawn thing) thing.CarriedIn = pass;
        foreach (var child in root.Children)
            if (child.IsActiveSelf) MarkAsCarried(child, pass);
    }

    void TellBodies()
    {
        if (Shown is not var (camera, view))
        {
            foreach (var body in bodies) (body.IsSeen, body.Distance) = (true, 0);
            return;
        }

        var frustum = new Frustum(view.ViewProjection(Camera.ScreenAspect));
        var seesMirror = false;
        foreach (var mirror in Mirrors) seesMirror |= mirror.IsSeenFrom(view.Position, frustum);
        foreach (var body in bodies)
        {
            var box = body.Bounds;
            body.IsSeen = !box.IsEmpty && camera.Shows(body.Object) && (seesMirror || frustum.Sees(box));
            body.IsInPicture = body.IsSeen && frustum.Sees(body.PosedBounds);
            body.Distance = Vector3.Distance(body.Object.Position, view.Position);
        }
        ChooseNearest();
    }

    /// <summary>
    /// Whoever is among the nearest already gives way only to somebody clearly nearer. Nobody outside the picture takes
    /// one of their places, but whoever is as near is ready to come into it.
    /// </summary>
    void ChooseNearest()
    {
        const int Most = 9;
        const float Head = 0.3f;
        Span<float> nearest = stackalloc float[Most];
        nearest.Fill(float.PositiveInfinity);
        foreach (var body in bodies)
        {
            var distance = body.IsInPicture ? DistanceOf(body) : float.PositiveInfinity;
            for (var i = 0; i < Most; i++)
                if (distance < nearest[i]) (nearest[i], distance) = (distance, nearest[i]);
        }
        foreach (var body in bodies) body.IsAmongNearest = DistanceOf(body) <= nearest[^1];

        static float DistanceOf(SkinnedMesh body) => body.IsAmongNearest ? body.Distance - Head : body.Distance;
    }
}
