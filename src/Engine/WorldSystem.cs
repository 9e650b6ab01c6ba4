namespace Engine;

/// <summary>The places in a frame at which engine services work, in order; see docs/engine.md.</summary>
public enum Phase { Input, Ways, Bodies, Figures, Cameras, Layout, Sound, Storage }

/// <summary>An engine service that works once a frame, from the moment <see cref="World.Local{T}"/> makes it.</summary>
public abstract class WorldSystem
{
    public abstract Phase Phase { get; }

    public abstract void Step();
}
