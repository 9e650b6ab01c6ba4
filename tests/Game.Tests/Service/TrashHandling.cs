using Sunmerra.Cabin;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Passengers;

namespace Tests.Service;

/// <summary>Nobody reaches through a head. Beside the tray, the way to it is free.</summary>
sealed class TrashHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is TrashObject;

    public override bool IsHidden(BaseObject thing) => !GuestHandling.IsSeen(thing, AimPoint(thing));
}
