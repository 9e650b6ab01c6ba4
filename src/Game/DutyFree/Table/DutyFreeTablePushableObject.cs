using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Service;

namespace Sunmerra.DutyFree;

/// <summary>The duty-free table in the aisle. The player takes it by looking at it, not by coming near.</summary>
public sealed class DutyFreeTablePushableObject : Trolley
{
    public override bool IsTakenByProximity => false;

    public override Sprite? GetInteractionHoldIconOverride() => DutyFreeTableHoldableObject.Icon;

    /// <summary>Rolls along the aisle first and then aside, so that it cuts no corner.</summary>
    public override Tween RollTo(Vector3 place, Quaternion facing, ReleaseAreaGrid area)
    {
        var (from, turn) = (Object.Position, Object.Rotation);
        var corner = place with { X = from.X };
        var (along, across) = (MathF.Abs(place.Z - from.Z), MathF.Abs(place.X - from.X));
        return Tween.Progress(area, ParkSeconds, share =>
        {
            float way = share * (along + across);
            Object.Position = way < along
                ? Vector3.Lerp(from, corner, way / along)
                : Vector3.Lerp(corner, place, across > 0 ? (way - along) / across : 1);
            Object.Rotation = Quaternion.Slerp(turn, facing, share);
        }).Eased(Ease.Linear);
    }
}

/// <summary>Where the pushed table is parked.</summary>
public sealed class DutyFreeTableHomeReleaseArea : ReleaseAreaGrid
{
    public override Sprite? GetInteractionHoldIconOverride() => DutyFreeTableHoldableObject.Icon;
}
