using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>A piece of trash at a seat. Collected, it hops into the trash trolley.</summary>
public sealed class TrashObject : CollectableObject
{
    const float JumpSeconds = 0.5f;
    const float JumpHeight = 0.7f;
    const float FloorHeight = 0.1f;
    const float SeatInFrontReach = 0.75f;

    [Child] SceneObject look = null!;

    /// <summary>The seat at which it is left.</summary>
    [Authored] public SeatController? Seat { get; private set; }

    public void BindSeat(SeatController? seat) => Seat = seat;

    /// <summary>Lays it out at its seat, in place of the item that it came from.</summary>
    public void RevealForCollection()
    {
        var amenity = Object.Parent?.GetInParents<ServedAmenity>();
        Object.SetParent(null);
        Object.LocalScale = Vector3.One;
        Object.SetActive(true);
        LayAtSeat();
        Marker.Whose = Seat?.Sitter; // Over the tray it would seem to mean whoever sits before it.

        if (amenity is null) return;
        ObjectManager.InstanceIfExists?.UnregisterObject(amenity, skipFallback: true);
        amenity.Object.SetActive(false);
        amenity.Object.Destroy();
    }

    /// <summary>Collects it, once: in the air it must not count again.</summary>
    public override void Collect()
    {
        if (IsInteracted) return;
        IsInteracted = true;
        Dispose();
        base.Collect();
    }

    protected override void HandleCollection()
    {
        if (ObjectManager.Instance.GetFirstOrDefaultObject<ThrashCartPushable>() is not { } cart)
        {
            Log.Debug($"TrashObject: no trash trolley for {Object.Name}.");
            return;
        }

        FlightScore.Current.Add(SatisfactionType.CollectTrash);
        var start = Object.Position;
        Tween.Progress(this, JumpSeconds, share =>
        {
            Vector3 straight = Vector3.Lerp(start, cart.Object.Position + Vector3.UnitY, share);
            Object.Position = straight + Vector3.UnitY * JumpHeight * float.SinPi(share);
        }).Delayed(PlayerHands.SecondsToPush).OnComplete(() =>
        {
            cart.Object.GetInChildren<TrashHeap>()?.Add(look);
            RemoveObject();
        });
    }

    void LayAtSeat()
    {
        var inFront = Seat?.FindSeatInFront(SeatInFrontReach);
        if (Seat is { NoSeatInFront: true })
        {
            Object.SetParent(Seat.Object);
            Object.LocalPosition = Object.LocalPosition with { Y = FloorHeight };
        }
        else if (inFront?.Object.GetInChildren<SeatTrayObject>(includeInactive: true) is { } tray)
        {
            Object.SetParent(tray.TrashAnchor, keepWorldPose: false);
            (Object.LocalPosition, Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
    }
}

/// <summary>What lies in the trash trolley: the very pieces that were collected.</summary>
public sealed class TrashHeap : Component
{
    const float SettleSeconds = 0.25f;

    /// <summary>Metres between two pieces, side by side and lengthways, and by which each lies higher.</summary>
    const float Aside = 0.09f, Along = 0.1f, Higher = 0.008f;

    /// <summary>From so many pieces on, the heap stays as high as it is.</summary>
    const int Full = 14;

    int pieces;

    /// <summary>Lets a piece settle on top.</summary>
    public void Add(SceneObject piece)
    {
        var place = new Vector3(Aside * (pieces % 2 - 0.5f), Higher * Math.Min(pieces, Full), Along * (pieces % 3));
        pieces++;
        piece.SetParent(Object);
        piece.TweenLocalMove(place, SettleSeconds).Eased(Ease.OutQuad);
    }
}
