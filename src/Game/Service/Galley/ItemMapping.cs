using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>Where one sort of supply lies in the delivery box, and where it goes from there.</summary>
[Authored]
public sealed class ItemMapping
{
    /// <summary>The sort.</summary>
    public ItemType ItemType { get; init; }

    /// <summary>Its place in the box. Whatever is authored below it is only a preview.</summary>
    public SceneObject? Slot { get; init; }

    /// <summary>Its size in the box, as a share of its own; zero means the same.</summary>
    public Vector3 BoxDisplayScale { get; init; }

    /// <summary>
    /// The class of the galley grid that it goes to; without one it stays where the box was put down.
    /// </summary>
    [ReleaseAreaType] public string GalleyReleaseTypeName { get; init; } = "";

    /// <summary>How many come with one purchase, of something that is used up. They all stand in one place.</summary>
    [Authored(Min = 1)] public int Count { get; init; } = 1;

    /// <summary>It skips the box and is in the galley from the start.</summary>
    public bool AutoPlaceOnSpawn { get; init; }

    /// <summary>The local scale that gives an item its size in the box, whatever the slot's own scale is.</summary>
    public Vector3 GetBoxDisplayLocalScale(Vector3 templateScale)
    {
        var share = BoxDisplayScale == Vector3.Zero ? Vector3.One : BoxDisplayScale;
        var slot = Slot?.WorldScale ?? Vector3.One;
        return templateScale * share / new Vector3(OrOne(slot.X), OrOne(slot.Y), OrOne(slot.Z));

        static float OrOne(float scale) => scale == 0 ? 1 : scale;
    }
}
