using Sunmerra.Cabin;
using Sunmerra.Care;
using Tests.Flights;

namespace Tests.Care;

/// <summary>No backrest hides what lies in the aisle.</summary>
sealed class LostThingHandling : Handling
{
    public override float ViewAlongTheAisle => 1.3f;

    public override bool Covers(BaseObject thing) => thing is LostItemHoldable or ForgottenItemCollectable;

    // Both roles share one marker.
    public override bool CallsForAttention(BaseObject thing) => thing.Enabled && base.CallsForAttention(thing);
}
