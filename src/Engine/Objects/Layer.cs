namespace Engine;

/// <summary>An object is on one layer; several together are a mask for casts and cameras.</summary>
[Flags]
public enum Layer
{
    None = 0,
    Default = 1,
    Interactable = 2,
    WorldUI = 4,
    CutsceneObject = 8,
    NoCollision = 16,
    PushStop = 32,
    All = Default | Interactable | WorldUI | CutsceneObject | NoCollision | PushStop,
}
