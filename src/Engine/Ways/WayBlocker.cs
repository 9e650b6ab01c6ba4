namespace Engine.Ways;

/// <summary>Somebody or something that walkers wait for, and squeeze past when it does not move on.</summary>
public class WayBlocker : Component
{
    /// <summary>Metres that it takes up round its middle.</summary>
    [Authored(Min = 0)] public float Radius { get; private set; } = 0.21f;

    /// <summary>Seconds that a walker waits for it before squeezing past.</summary>
    [Authored(Min = 0)] public float Patience { get; private set; } = 1.5f;

    /// <summary>Where it stood when this frame's walking began.</summary>
    internal Vector2 Place { get; set; }

    protected override void OnEnable()
    {
        var crowd = World.Local<Crowd>();
        crowd.Add(this);
        WhileEnabled.Add(() => crowd.Remove(this));
    }
}
