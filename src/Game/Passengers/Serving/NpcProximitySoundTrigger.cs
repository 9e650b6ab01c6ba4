using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Lets a seated passenger say something as the player comes by.</summary>
public sealed class NpcProximitySoundTrigger : Component
{
    /// <summary>Metres within which the player is near.</summary>
    [Authored(Min = 0)] float proximityDistance = 2.5f;

    /// <summary>Seconds for which this passenger keeps quiet after a remark.</summary>
    [Authored(Min = 0)] float proximityCooldownSeconds = 30;

    /// <summary>Seconds between two looks at the distance.</summary>
    [Authored(Min = 0)] float checkIntervalSeconds = 0.5f;

    NpcPassenger passenger = null!;
    float lastRemark = float.MinValue, lastCheck;
    bool wasPlayerNear;

    static bool IsQuietWanted =>
        NpcSpawner.Instance.IsAnyOrderActive()
        || TaskRunner.Instance.ShouldMuteNpcProximitySounds;

    protected override void OnCreate() => passenger = Object.Require<NpcPassenger>();

    protected override void Step()
    {
        if (Clock.Time - lastCheck < checkIntervalSeconds) return;
        lastCheck = Clock.Time;
        if (!passenger.IsSitting || IsQuietWanted || NpcSoundManager.InstanceIfExists is not { } voices) return;
        if (ObjectManager.Instance.FirstPersonController is not { } player) return;

        var isNear = Vector3.Distance(player.Object.Position, Object.Position) < proximityDistance;
        var mayRemark = isNear && !wasPlayerNear && Clock.Time - lastRemark >= proximityCooldownSeconds;
        if (mayRemark && voices.TryPlayProximitySound(passenger)) lastRemark = Clock.Time;
        wasPlayerNear = isNear;
    }
}
