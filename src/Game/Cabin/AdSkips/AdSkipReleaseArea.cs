using Sunmerra.Core;
using Sunmerra.Flow;
using static Sunmerra.Flow.TaskRunner;

namespace Sunmerra.Cabin;

/// <summary>
/// A drop point for a supply that may not have been bought. Then it offers an ad or gems in the supply's place. A kind
/// names supply and placement, and overrides what the skip or the refusal does differently for it.
/// </summary>
public abstract class AdSkipReleaseArea : ReleaseAreaGrid, IAdSkipOffer, IInteractable
{
    /// <summary>Real seconds within which a second request for an ad is dropped.</summary>
    public const float MinSecondsBetweenAdRequests = 0.75f;

    float lastAdRequestTime = -10;

    /// <summary>Whether its supply is missing.</summary>
    public virtual bool RequiresAdToServe => Supply is { } supply && AdSkipBucketResolver.RequiresAdForItem(supply);

    public virtual bool IsOfferedWhilePushing => false;

    /// <summary>The class of the stock that a release task hides while the supply is missing, if any.</summary>
    public virtual string? StockTypeName => null;

    /// <summary>Whether a task has armed the offer. Kinds that lie under every passenger offer only then.</summary>
    protected bool IsAdSkipOfferActive { get; private set; }

    /// <summary>What it is waiting for, if anything.</summary>
    public abstract ItemType? Supply { get; }

    /// <summary>The placement of its ad.</summary>
    protected abstract string RewardedPlacement { get; }

    /// <summary>Arms or disarms the offer.</summary>
    public void SetAdSkipOfferActive(bool active) => IsAdSkipOfferActive = active;

    public virtual bool HasAdPathAvailable() =>
        RequiresAdToServe && AdSkipBucketResolver.IsFlowAdSkipAvailable(GetAdSkipBucket());

    public virtual AdSkipBucket GetAdSkipBucket() =>
        Supply is { } supply ? AdSkipBucketResolver.GetBucketForItemType(supply) : AdSkipBucket.Special;

    /// <summary>Puts emergency equipment into the hands; anything else counts as served.</summary>
    public virtual bool TrySkip() => Supply is { } supply && AdSkipBucketResolver.IsEmergencyItem(supply)
        ? EmergencyAdHoldableGrant.TryGrantAndConsumeEmergencyAdSkip(supply)
        : FindInstance()?.CompleteAdSkipSuccess(GetAdSkipBucket()) ?? false;

    public virtual void Decline() => FindInstance()?.RejectAdSkipForBlockedTask();

    /// <summary>Asks for the ad, if the supply is missing.</summary>
    public virtual void Interact()
    {
        if (!RequiresAdToServe || Clock.UnscaledTime < lastAdRequestTime + MinSecondsBetweenAdRequests) return;
        lastAdRequestTime = Clock.UnscaledTime;
        World.Local<LatestRequest>().Area = this;
        AddManager.Instance.ShowRewarded(RewardedPlacement);
    }

    /// <summary>Overrides call this too.</summary>
    protected override void OnEnable() => EventManager.Subscribe<RewardedAdSuccess>(OnRewarded, WhileEnabled);

    // Several areas share a placement, and the reward belongs to the one that asked for it.
    void OnRewarded(RewardedAdSuccess reward)
    {
        var request = World.Local<LatestRequest>();
        if (request.Area != this || reward.RewardedName != RewardedPlacement) return;
        request.Area = null;
        TrySkip();
    }

    sealed class LatestRequest
    {
        public AdSkipReleaseArea? Area { get; set; }
    }
}
