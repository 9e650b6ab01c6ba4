using Sunmerra.Cabin;
using Tests.Flights;

namespace Tests.Cabin;

/// <summary>The overhead bins are above the backrests.</summary>
sealed class BinHandling : Handling
{
    public override float ViewAlongTheAisle => 1;

    public override bool Covers(BaseObject thing) => thing is LuggageBehavior;
}
