using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>The basket for what passengers have left behind.</summary>
public sealed class ForgottenItemBasketHoldable : HoldableObject
{
    /// <summary>Where things land, in turn; without any, the basket itself.</summary>
    [Authored] SceneObject[] catchPoints = [];

    int nextCatchPointIndex;

    public bool HasMultipleCatchPoints => catchPoints.Length > 1;

    /// <summary>The point of that number, or the nearest that exists.</summary>
    public SceneObject GetCatchPoint(int index) =>
        catchPoints.Length == 0 ? Object : catchPoints[Math.Clamp(index, 0, catchPoints.Length - 1)];

    /// <summary>Where the next thing lands. The last point takes all that come after.</summary>
    public SceneObject ReserveNextCatchPoint() => GetCatchPoint(nextCatchPointIndex++);

    public void ResetCatchPointSequence() => nextCatchPointIndex = 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.PickUp;
    }
}
