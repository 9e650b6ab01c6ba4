using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Takes the lost thing back: the passenger reaches for it, is glad, and says thanks.</summary>
public sealed class LostItemRelease() : ErrandRelease(nameof(LostItemHoldable))
{
    const float SecondsUntilThanks = 3.7f, OfferingSeconds = 0.5f;

    public override GameIconId Icon => GameIconId.LostItem;

    protected override Errand Errand => LostItemRuntime.Current;

    protected override async Task Receive(NpcPassenger passenger, BaseObject thing)
    {
        var hand = passenger.Object.Require<LostItemPresentation>();
        HostessPassengerAlign.AlignBesidePassenger(passenger);
        thing.Object.SetParent(Object);
        thing.Object.TweenLocalMove(Vector3.Zero, OfferingSeconds).Eased(Ease.OutCubic);
        hand.ArmPendingLostItem(PropOf((thing as LostItemHoldable)?.ItemType), thing.Object);
        passenger.Anim.PlayLostItemReceive(passenger.IsLeftSideOfAisle);
        await Wait.Seconds(SecondsUntilThanks, Lifetime);

        NpcSoundManager.InstanceIfExists?.TryPlayInteractionSound(ENpcSoundType.LostItemThanks, passenger);
        hand.Cancel();
    }

    static Prop PropOf(ELostItemType? type) => type switch
    {
        ELostItemType.Passport => Prop.LostPassport,
        ELostItemType.Wallet => Prop.LostWallet,
        _ => Prop.LostPhone,
    };
}
