using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>The basket for what passengers have left behind.</summary>
public sealed class ForgottenItemBasketHoldable : HoldableObject
{
    /// <summary>Where things land, in turn; by default its children "CatchPoint…", else the basket itself.</summary>
    [Authored] SceneObject[] catchPoints = [];

    int nextCatchPointIndex;

    public IReadOnlyList<SceneObject> ResolvedCatchPoints => field ??= catchPoints.Length > 0
        ? catchPoints
        : [.. Object.Children.Where(child => child.Name.StartsWith(nameof(CatchPoint), StringComparison.Ordinal))];

    public bool HasMultipleCatchPoints => ResolvedCatchPoints.Count > 1;

    /// <summary>Where the first thing lands.</summary>
    public SceneObject CatchPoint => GetCatchPoint(0);

    /// <summary>The point of that number, or the nearest that exists.</summary>
    public SceneObject GetCatchPoint(int index) =>
        ResolvedCatchPoints is [_, ..] points ? points[Math.Clamp(index, 0, points.Count - 1)] : Object;

    /// <summary>Where the next thing lands. The last point takes all that come after.</summary>
    public SceneObject ReserveNextCatchPoint() => GetCatchPoint(nextCatchPointIndex++);

    public void ResetCatchPointSequence() => nextCatchPointIndex = 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.PickUp;
    }
}
