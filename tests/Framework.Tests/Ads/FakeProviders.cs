using Tervani.Ads;

namespace Tests.Ads;

/// <summary>A provider that does only what its test tells it.</summary>
public abstract class FakeProvider<T> : StateEventBase, IAdUnitProvider<T> where T : class, IAdResult
{
    public T? CurrentResult { get; private set; }
    public bool IsReady { get; set; }
    public double ExpectedRevenue { get; set; }

    /// <summary>The state with which it answers each request for an ad, at once; null keeps it silent.</summary>
    public AdState? Answer { get; set; }

    /// <summary>The seconds at which it was asked for an ad.</summary>
    public List<float> Asked { get; } = [];

    public List<string?> Shown { get; } = [];

    public void Initialize() { }

    public void Deinitialize() { }

    public void Prepare(string placement)
    {
        Asked.Add(Clock.RealTime);
        SetState(AdState.Preparing);
        if (Answer is { } answer) Become(answer);
    }

    public void Show(string? placement) => Show(placement, null);

    public void Show(string? placement, string? customData)
    {
        IAdResult result = typeof(T) == typeof(IBannerAdResult)
            ? new BannerAdResult(placement)
            : new RewardedAdResult(placement);
        (CurrentResult, IsReady) = ((T)result, false);
        Shown.Add(placement);
    }

    public void Become(AdState state)
    {
        IsReady = state == AdState.Ready;
        if (state == AdState.Showing) CurrentResult!.WasSuccess = true;
        SetState(state);
    }

    /// <summary>Plays the ad that it was told to show to its end.</summary>
    public void PlayThrough()
    {
        Become(AdState.Showing);
        Become(AdState.Finished);
    }
}

public class FakePaid<T> : FakeProvider<T> where T : class, IAdResult;

public class FakeHouse<T> : FakeProvider<T>, ICrossPromoProvider where T : class, IAdResult
{
    public bool IsOfflineFill { get; set; }
    public string? Reason { get; private set; }

    public void AddTrackingParameter(string key, string value) => Reason = key == "af_sub3" ? value : Reason;
}

public class FakeBidder<T> : FakeProvider<T>, IBiddingProvider where T : class, IAdResult
{
    public decimal? Floor { get; private set; }

    public void SetBidFloor(decimal bidFloor, string bidCurrency) => Floor = bidFloor;
}

public sealed class PaidRewards : FakePaid<IRewardedAdResult>;

public sealed class HouseRewards : FakeHouse<IRewardedAdResult>;
