using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Takes the lost thing back: the passenger reaches for it, is glad, and says thanks.</summary>
public sealed class LostItemRelease() : ErrandRelease(nameof(LostItemHoldable))
{
    const float SecondsUntilThanks = 3.7f, OfferingSeconds = 1.1f;

    public override GameIconId Icon => GameIconId.LostItem;

    protected override Errand Errand => LostItemRuntime.Current;

    protected override async Task Receive(NpcPassenger passenger, BaseObject thing)
    {
        var hand = passenger.Object.Require<LostItemPresentation>();
        HostessPassengerAlign.AlignBesidePassenger(passenger);
        HoldOut(thing.Object, passenger);
        var item = thing as LostItemHoldable;
        hand.ArmPendingLostItem(PropOf(item?.ItemType), item is null ? thing.Object.Destroy : item.DisposeAfterDeliver);
        passenger.Anim.PlayLostItemReceive(passenger.IsLeftSideOfAisle);
        await Wait.Seconds(SecondsUntilThanks, Lifetime);

        NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.LostItemThanks, passenger);
        hand.HideHeldLostItem();
    }

    /// <summary>The thing meets the hand on the aisle's side, wherever that reaches, just as it closes.</summary>
    void HoldOut(SceneObject thing, NpcPassenger passenger)
    {
        var reaching = passenger.Object.Require<Figure>().Socket(passenger.IsLeftSideOfAisle ? Bone.HandR : Bone.HandL);
        var start = thing.Position;
        thing.SetParent(Object);
        Tween.Progress(thing, OfferingSeconds, share => thing.Position = Vector3.Lerp(start, reaching.Position, share))
            .Eased(Ease.InOutSine);
    }

    static Prop PropOf(ELostItemType? type) => type switch
    {
        ELostItemType.Passport => Prop.LostPassport,
        ELostItemType.Wallet => Prop.LostWallet,
        _ => Prop.LostPhone,
    };
}
