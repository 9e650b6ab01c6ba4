using Engine.Ways;

namespace Sunmerra.Passengers;

/// <summary>
/// The places on which passengers wait to board: from this object back along the floor to the queue's end.
/// </summary>
public sealed class BoardingQueue : Component
{
    /// <summary>How far back the queue may reach.</summary>
    [Authored] SceneObject end = null!;

    /// <summary>Metres between two passengers.</summary>
    [Authored(Min = 0.5)] float spacing = 0.923f;

    /// <summary>The places, head first, each facing the one before it.</summary>
    public IReadOnlyList<SceneObject> Points
    {
        get
        {
            if (Object.Children.Count == 0)
                LayOut();
            return Object.Children;
        }
    }

    void LayOut()
    {
        var way = new Way();
        if (!WayMap.Current.Find(Object.Position, end.Position, way))
            return;

        for (var metres = 0f; metres <= way.Length; metres += spacing)
        {
            var place = new SceneObject("Place");
            place.SetParent(Object, keepWorldPose: false);
            place.Position = way.At(metres);
            if (metres > 0)
                place.Rotation = Rotations.Look(way.At(metres - spacing / 2) - place.Position);
        }
    }
}
