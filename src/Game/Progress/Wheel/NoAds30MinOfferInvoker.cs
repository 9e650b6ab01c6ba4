using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Makes the button beside it ask for half an hour without interstitials.</summary>
public sealed class NoAds30MinOfferInvoker : Component
{
    [Child(".")] Button button = null!;

    public static void InvokeOffer()
    {
        _ = NoAds30MinOfferHandler.Instance;
        EventManager.Trigger(Consts.EventNames.RequestNoAds30Min);
    }

    protected override void OnEnable() => button.Clicked.Listen(WhileEnabled, InvokeOffer);
}
