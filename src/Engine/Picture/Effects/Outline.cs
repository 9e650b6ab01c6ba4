namespace Engine.Picture;

/// <summary>A bright line around everything drawn on and below its object, and fainter through other things.</summary>
public sealed class Outline : Component
{
    /// <summary>The usual width of an outline that is on.</summary>
    public const float FullWidth = 5;

    float width;
    bool isLive;

    /// <summary>The colour of the line.</summary>
    [Authored] public Color Color { get; set; } = new(0.24f, 0.95f, 0.62f, 1);

    /// <summary>What is outlined, if that is not its own object: the model that an aiming shape stands for.</summary>
    [Authored] public SceneObject? Target { get; set; }

    /// <summary>Whether its hidden parts are traced too. Among people that would draw lines across faces.</summary>
    [Authored] public bool ShowsThrough { get; set; } = true;

    /// <summary>0 is off, <see cref="FullWidth"/> is on.</summary>
    [Authored(Min = 0, Max = 10)]
    public float Width
    {
        get => width;
        set => Change(value, isLive);
    }

    /// <summary>Adds what it surrounds to a list, in its colour.</summary>
    public void AddTo(DrawList list)
    {
        list.OutlineColor = new Vector4(Color.R, Color.G, Color.B, ShowsThrough ? 1 : 0);
        Add(Target.IsAlive() ? Target : Object, list);
    }

    protected override void OnEnable() => Change(width, live: true);

    protected override void OnDisable() => Change(width, live: false);

    static void Add(SceneObject root, DrawList list)
    {
        if (!root.IsActive) return;
        foreach (var component in root.Components)
            if (component is Drawn { Enabled: true, HasSubstance: true } drawn) drawn.AddTo(list);
        foreach (var child in root.Children) Add(child, list);
    }

    void Change(float newWidth, bool live)
    {
        var wasShown = isLive && width > 0;
        (width, isLive) = (newWidth, live);
        if (wasShown == (isLive && width > 0)) return;

        if (wasShown) World.Local<Stage>().Outlines.Remove(this);
        else World.Local<Stage>().Outlines.Add(this);
    }
}
