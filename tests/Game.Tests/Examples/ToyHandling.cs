using Sunmerra.Cabin;
using Tests.Flights;

namespace Tests.Examples;

/// <summary>No backrest hides what lies in the aisle.</summary>
sealed class ToyHandling : Handling
{
    public override float ViewAlongTheAisle => 1.2f;

    public override bool Covers(BaseObject thing) => thing is LostToy;
}
