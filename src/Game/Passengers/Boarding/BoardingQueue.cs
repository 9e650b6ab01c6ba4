using Engine.Ways;

namespace Sunmerra.Passengers;

/// <summary>
/// The passengers who wait to board, from this object back along the floor to the queue's end. Nobody may appear within
/// the player's sight, so the first ones stand beside the door, and the others come up from round the bend.
/// </summary>
public sealed class BoardingQueue : Component
{
    /// <summary>How far back the queue may reach.</summary>
    [Authored] SceneObject end = null!;

    /// <summary>Metres between two passengers.</summary>
    [Authored(Min = 0.5)] float spacing = 0.923f;

    /// <summary>Where the first ones wait, head first.</summary>
    [Authored] List<SceneObject> besideTheDoor = [];

    /// <summary>Metres by which the others come up as the boarding begins.</summary>
    [Authored(Min = 0)] float comingUp;

    readonly Way way = new();
    readonly List<SceneObject> points = [];

    /// <summary>Where they appear, head first.</summary>
    public IReadOnlyList<SceneObject> Points
    {
        get
        {
            if (points.Count == 0 && WayMap.Current.Find(Object.Position, end.Position, way))
                LayOut();
            return points;
        }
    }

    /// <summary>Everybody who comes from round the bend walks up to their place in the queue.</summary>
    public void ComeUp(IReadOnlyList<NpcPassenger> passengers)
    {
        for (var index = besideTheDoor.Count; index < passengers.Count; index++)
            passengers[index].Movement.ComeUp(way.At(index * spacing));
    }

    void LayOut()
    {
        points.AddRange(besideTheDoor);
        for (var metres = points.Count * spacing + comingUp; metres <= way.Length; metres += spacing)
        {
            var place = new SceneObject("Place");
            place.SetParent(Object, keepWorldPose: false);
            place.Position = way.At(metres);
            place.Rotation = Rotations.Look(way.At(metres - spacing / 2) - place.Position);
            points.Add(place);
        }
    }
}
