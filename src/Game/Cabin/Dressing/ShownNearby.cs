using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Shows its children only to a camera near enough to see them: walls do not spare their triangles.</summary>
public sealed class ShownNearby : Component
{
    /// <summary>Metres from the camera.</summary>
    [Authored(Min = 0)] float reach = 4.5f;

    bool isShown = true;

    protected override void LateStep()
    {
        bool isNear = Camera.Main is { } camera && Vector3.Distance(camera.Object.Position, Object.Position) < reach;
        if (isNear == isShown) return;
        isShown = isNear;
        foreach (var child in Object.Children) child.SetActive(isNear);
    }
}
