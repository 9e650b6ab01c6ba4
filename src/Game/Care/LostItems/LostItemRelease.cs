using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Takes the lost thing back: the passenger reaches for it, is glad, and says thanks.</summary>
public sealed class LostItemRelease() : ErrandRelease(nameof(LostItemHoldable))
{
    /// <summary>Seconds in which the player brings the thing to the reaching hand, which then closes on it.</summary>
    public const float OfferingSeconds = 1.1f;

    const float SecondsUntilThanks = 3.7f;

    public override GameIconId Icon => GameIconId.LostItem;

    protected override Errand Errand => LostItemRuntime.Current;

    protected override async Task Receive(NpcPassenger passenger, BaseObject thing)
    {
        var hand = passenger.Object.Require<LostItemPresentation>();
        HostessPassengerAlign.AlignBesidePassenger(passenger);
        var item = thing as LostItemHoldable;
        var looks = PropOf(item?.ItemType);
        hand.ArmPendingLostItem(looks, item is null ? thing.Object.Destroy : item.DisposeAfterDeliver);
        thing.Object.SetActive(false);
        PlayerHands.Instance.TurnInto(passenger.Props.Show(looks, mirrored: !passenger.IsLeftSideOfAisle));
        passenger.Anim.PlayLostItemReceive(passenger.IsLeftSideOfAisle);
        await Wait.Seconds(SecondsUntilThanks, Lifetime);

        NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.LostItemThanks, passenger);
        hand.HideHeldLostItem();
    }

    static Prop PropOf(ELostItemType? type) => type switch
    {
        ELostItemType.Passport => Prop.LostPassport,
        ELostItemType.Wallet => Prop.LostWallet,
        _ => Prop.LostPhone,
    };
}
