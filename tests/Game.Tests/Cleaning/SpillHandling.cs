using Sunmerra.Cabin;
using Sunmerra.Cleaning;
using Tests.Flights;

namespace Tests.Cleaning;

/// <summary>No backrest hides a puddle in the aisle.</summary>
sealed class SpillHandling : Handling
{
    public override float ViewAlongTheAisle => 1.2f;

    public override bool Covers(BaseObject thing) => thing is PassengerSpillSpot;
}
