using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>The errand for a napkin.</summary>
public sealed class NosebleedRuntime : Errand
{
    public static NosebleedRuntime Current => World.Local<NosebleedRuntime>();

    public override NpcBehavior Behavior => NpcBehavior.Nosebleed;

    public override SatisfactionType Score => SatisfactionType.HelpNosebleed;

    public override ErrandRelease? TargetRelease =>
        AssignedPassenger.IfAlive()?.Object.GetInChildren<NosebleedRelease>(includeInactive: true);
}
