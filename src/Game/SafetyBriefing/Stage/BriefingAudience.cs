using Engine.Figures;
using Sunmerra.Passengers;
using Sunmerra.PlayerBody;

namespace Sunmerra.SafetyBriefing;

/// <summary>While it is active, everybody who is awake watches the player.</summary>
public sealed class BriefingAudience : Component
{
    readonly List<NpcPassenger> watching = [];

    /// <summary>Called by the timelines at the bow: some beam, and the others smile.</summary>
    public void Delight(float seconds)
    {
        foreach (var (index, passenger) in watching.Index())
            passenger.Object.Require<Figure>().Show(index % 2 == 0 ? "delighted" : "content", seconds);
    }

    protected override void OnEnable()
    {
        var face = PlayerCharacterModelController.Instance.CurrentSockets?.CameraHeadBone;
        watching.AddRange(NpcSpawner.Boarded.Where(passenger => passenger is { IsActive: true, IsSleeping: false }));
        watching.ForEach(passenger => passenger.HeadAim.BeginLookAt(face));
    }

    protected override void OnDisable()
    {
        watching.ForEach(passenger => passenger.IfAlive()?.HeadAim.EndLookAt());
        watching.Clear();
    }
}
