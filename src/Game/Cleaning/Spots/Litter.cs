using Engine.Picture;
using Sunmerra.Service;

namespace Sunmerra.Cleaning;

/// <summary>The few pieces of rubbish that lie on a dirty spot, borrowed from the scene's pools.</summary>
[Authored]
public sealed class Litter
{
    readonly List<(Model Piece, float Scale)> lying = [];

    /// <summary>The places on which a piece may lie.</summary>
    public List<SceneObject> TrashPoints { get; init; } = [];

    /// <summary>The least and the most degrees by which a piece is turned.</summary>
    public Vector2 RandomYawRange { get; init; } = new(-25, 25);

    /// <summary>The least and the most of its size.</summary>
    public Vector2 RandomUniformScaleRange { get; init; } = new(0.9f, 1.1f);

    /// <summary>Lays new pieces on at least one of the places, and never two on the same.</summary>
    public void Scatter()
    {
        Clear();
        if (TrashPoints.Count == 0 || DirtTrashPoolManager.InstanceIfExists is not { } pools) return;

        List<SceneObject> points = [.. TrashPoints];
        int count = Chance.Range(1, points.Count + 1);
        Chance.Shuffle(points);
        foreach (var point in points.Take(count))
        {
            if (pools.GetRandomTrash(out _) is not { } piece) continue;
            piece.Object.SetParent(point, keepWorldPose: false);
            piece.Object.LocalPosition = Vector3.Zero;
            piece.Object.LocalEuler = new(0, Chance.Range(RandomYawRange.X, RandomYawRange.Y), 0);
            lying.Add((piece, Chance.Range(RandomUniformScaleRange.X, RandomUniformScaleRange.Y)));
        }
        Shrink(1);
    }

    /// <summary>Shows the pieces at a share of their size.</summary>
    public void Shrink(float share)
    {
        foreach (var (piece, scale) in lying) piece.Object.LocalScale = new Vector3(scale * share);
    }

    public void Clear()
    {
        foreach (var (piece, _) in lying) DirtTrashPoolManager.InstanceIfExists?.ReturnTrash(piece);
        lying.Clear();
    }
}
