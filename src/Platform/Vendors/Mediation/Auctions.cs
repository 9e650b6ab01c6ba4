using Platform.Device;
using Tervani.Ads;

namespace Platform.Vendors;

/// <summary>A won auction.</summary>
/// <param name="Revenue">US dollars for the one impression.</param>
/// <param name="IsPriceTold">Some networks say zero until the ad has been shown.</param>
public sealed record Bid(string Network, double Revenue, bool IsPriceTold = true);

/// <summary>Plays the <see cref="AdMarket"/>. The row "mediation.load" makes it find nothing, or keep silent.</summary>
public sealed class Auctions() : StandIn("mediation")
{
    const int Remembered = 12, NoFill = 509, TimedOut = 1055;

    readonly Queue<string> latest = [];

    /// <summary>Raised with the ad unit and its floor when an auction begins.</summary>
    public event Action<string, double>? Opened;

    /// <summary>How the last few went, in words.</summary>
    public IReadOnlyCollection<string> Latest => latest;

    /// <summary>Answers once, later. Even a silent market is answered for, when the kit's patience ends.</summary>
    public void Hold(LevelPlayAdFormat format, string adUnitId, double floor, Action<Bid> won, Action<int, string> lost)
    {
        var (market, conduct) = (AdMarket.Current, ConductOf("load"));
        var ecpm = Draw(market, format, adUnitId);
        Opened?.Invoke(adUnitId, floor);

        if (conduct.Behaviour == Behaviour.Silent)
        {
            After(market.LoadPatience, () => Lose(TimedOut, "Load timed out"));
        }
        else if (conduct.Behaviour is Behaviour.Answer or Behaviour.Nonsense && ecpm >= floor)
        {
            var bid = new Bid(market.Networks[Dice.Next(market.Networks.Length)], ecpm.Value / 1000,
                IsPriceTold: conduct.Behaviour == Behaviour.Answer);
            After(conduct.Seconds + Between(market.FillSeconds), () =>
            {
                Remember($"{bid.Network} pays ${ecpm:0.00}");
                won(bid);
            });
        }
        else
        {
            After(conduct.Seconds + Between(market.NoFillSeconds), () => Lose(NoFill, "No fill"));
        }

        void Lose(int code, string why)
        {
            Remember(why);
            lost(code, why);
        }

        void Remember(string outcome)
        {
            latest.Enqueue($"{Clock.RealTime:0.0} s   {adUnitId}, floor ${floor:0.00}:  {outcome}");
            if (latest.Count > Remembered) latest.Dequeue();
        }
    }

    /// <summary>Low bids are commoner than high ones.</summary>
    double? Draw(AdMarket market, LevelPlayAdFormat format, string adUnitId)
    {
        var (range, luck) = (market.UnitBids.GetValueOrDefault(adUnitId, market.Bids[format]), Dice.NextSingle());
        return Dice.NextSingle() < market.FillRate ? Math.Round(float.Lerp(range.X, range.Y, luck * luck), 2) : null;
    }

    float Between(Vector2 range) => float.Lerp(range.X, range.Y, Dice.NextSingle());
}
