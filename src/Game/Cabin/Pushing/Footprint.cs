using Engine.Bodies;
using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Measures the room that an object takes, as seen along the direction in which it is pushed.</summary>
static class Footprint
{
    /// <summary>The box around its meshes, else around its solid shapes; none when it has neither.</summary>
    public static Bounds? Measure(SceneObject thing, Vector3 direction)
    {
        List<Vector3> corners = [.. thing.AllInChildren<MeshRenderer>().SelectMany(Corners)];
        if (corners.Count == 0)
            corners = [.. thing.AllInChildren<Shape>(includeInactive: true).SelectMany(Corners)];
        if (corners.Count == 0) return null;

        Quaternion intoFrame = Quaternion.Inverse(Rotations.Look(direction));
        var points = corners.ConvertAll(corner => intoFrame.Turn(corner - thing.Position));
        return new Bounds(points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
    }

    static IEnumerable<Vector3> Corners(MeshRenderer renderer) =>
        renderer is { Enabled: true, Mesh: { } mesh } ? Corners(mesh.Bounds).Select(renderer.Object.ToWorld) : [];

    static IEnumerable<Vector3> Corners(Shape shape) => shape switch
    {
        { IsTrigger: true } => [],
        BoxShape box => Corners(Bounds.Around(box.Center, box.Size)).Select(box.Object.ToWorld),
        _ => Corners(shape.Bounds),
    };

    static IEnumerable<Vector3> Corners(Bounds bounds) => Enumerable.Range(0, 8).Select(bounds.Corner);
}
