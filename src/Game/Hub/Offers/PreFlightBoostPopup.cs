using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Offers a boost for one flight in return for a video. One that fails leaves the offer open.</summary>
public sealed class PreFlightBoostPopup : FlightOfferPopup
{
    const string Placement = Consts.RewardedNames.PreFlightBoost;

    [Child] Button watchAdButton = null!;

    protected override FlightBuffConfigSO Worth => DataManager.Instance.PreFlightBoostConfig;

    public override void Show(Action closed)
    {
        base.Show(closed);
        VideoOffer.Await(Placement, WhileUnanswered, () => Answer(isTaken: true));
    }

    /// <summary>Asks for the video.</summary>
    public void OnWatchAdClicked() => AddManager.Instance.ShowRewarded(Placement);

    protected override void OnCreate()
    {
        base.OnCreate();
        watchAdButton.Clicked.Add(OnWatchAdClicked);
    }

    protected override void SetTaken(bool isTaken) => DataManager.Instance.SetPreFlightBoost(isTaken);
}
