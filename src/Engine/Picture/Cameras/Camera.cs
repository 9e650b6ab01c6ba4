namespace Engine.Picture;

/// <summary>Looks along its object's forward. The enabled one of highest priority fills the screen.</summary>
public sealed class Camera : Component
{
    Viewpoint blendStart;
    bool blendIsNew;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    [Authored(Min = 1, Max = 170)] public float FieldOfView { get; set; } = 60;

    /// <summary>Metres; nothing nearer is drawn.</summary>
    [Authored(Min = 0.001f)] public float NearClip { get; set; } = 0.05f;

    /// <summary>Metres; nothing further is drawn, except the sky.</summary>
    [Authored(Min = 0.01f)] public float FarClip { get; set; } = 1000;

    /// <summary>Metres to what it is focused on; 0 where all is sharp, as always while its picture glides.</summary>
    public float Focus { get; set; }

    /// <summary>The highest shows; among equals, the one enabled last.</summary>
    [Authored] public int Priority { get; set; }

    /// <summary>Seconds in which it glides over from the camera before it; 0 cuts.</summary>
    [Authored(Min = 0)] public float BlendSeconds { get; set; }

    /// <summary>Off for a camera that only takes photos.</summary>
    [Authored] public bool ShowsOnScreen { get; set; } = true;

    /// <summary>Which scenes it shows: a cinematic that is loaded on top of a place shows one or the other.</summary>
    [Authored] public ShownScenes ShownScenes { get; set; }

    /// <summary>Whether markers and outlines are shown: not in a cinematic.</summary>
    [Authored] public bool ShowsGuides { get; set; } = true;

    /// <summary>The camera whose picture fills the screen.</summary>
    public static Camera? Main => World.Local<Stage>().MainCamera;

    /// <summary>The screen's width over its height.</summary>
    public static float ScreenAspect => World.Current.ScreenSize.X / World.Current.ScreenSize.Y;

    /// <summary>Seconds that the running or last blend takes.</summary>
    public float BlendDuration { get; private set; }

    /// <summary>Seconds of it that have passed.</summary>
    public float BlendElapsed { get; private set; }

    /// <summary>Whether its picture is still on the way from another camera's.</summary>
    public bool IsBlending => BlendElapsed < BlendDuration;

    /// <summary>What it shows now, a running blend included.</summary>
    public Viewpoint View
    {
        get
        {
            var own = new Viewpoint(Object.Position, Object.Rotation, FieldOfView, NearClip, FarClip) { Focus = Focus };
            if (!IsBlending) return own;
            return Viewpoint.Lerp(blendStart, own, Maths.SmoothStep(BlendElapsed / BlendDuration));
        }
    }

    /// <summary>The ray through a pixel, counted from the top left.</summary>
    public Ray ScreenPointToRay(Vector2 pixel) => View.RayThrough(pixel, World.Current.ScreenSize);

    /// <summary>A place as pixels from the top left, and metres ahead: negative behind the camera.</summary>
    public Vector3 ToScreen(Vector3 place) => View.ToScreen(place, World.Current.ScreenSize);

    /// <summary>Whether something of a thing at a place may be in its picture.</summary>
    /// <param name="place">The middle of the thing.</param>
    /// <param name="margin">The share of the picture's size beyond its edge within which that may lie.</param>
    public bool IsOnScreen(Vector3 place, float margin = 0.25f)
    {
        if (ToScreen(place) is not { Z: > 0 } seen) return false;
        var fromMiddle = Vector2.Abs(new Vector2(seen.X, seen.Y) / World.Current.ScreenSize - new Vector2(0.5f));
        return MathF.Max(fromMiddle.X, fromMiddle.Y) <= 0.5f + margin;
    }

    /// <summary>Lets its picture glide over from what another camera shows now.</summary>
    public void BlendFrom(Camera other, float seconds)
    {
        (blendStart, BlendDuration, BlendElapsed) = (other.View, seconds, 0);
        blendIsNew = true;
    }

    /// <summary>Draws its picture once, at the best quality and without the interface.</summary>
    public Texture TakePhoto(int width, int height) =>
        World.Local<Stage>().Photographer?.Invoke(this, width, height)
        ?? Texture.Painted(width, height, _ => new Vector4(0.5f, 0.5f, 0.5f, 1));

    /// <summary>Whether an object can be in its picture.</summary>
    public bool Shows(SceneObject thing) =>
        ShownScenes == ShownScenes.All || (thing.Scene == Object.Scene) == (ShownScenes == ShownScenes.Own);

    protected override void OnEnable() => World.Local<Stage>().Cameras.Add(this);

    protected override void OnDisable()
    {
        World.Local<Stage>().Cameras.Remove(this);
        BlendElapsed = BlendDuration;
    }

    /// <summary>It has just become the main camera; a blend that was asked for goes before its usual one.</summary>
    internal void TakeOver(in Viewpoint shown)
    {
        if (!blendIsNew) (blendStart, BlendDuration, BlendElapsed) = (shown, BlendSeconds, 0);
    }

    internal void AdvanceBlend()
    {
        blendIsNew = false;
        BlendElapsed = MathF.Min(BlendElapsed + Clock.UnscaledDelta, BlendDuration);
    }
}

/// <summary>The scenes in a camera's picture.</summary>
public enum ShownScenes { All, Own, Others }
