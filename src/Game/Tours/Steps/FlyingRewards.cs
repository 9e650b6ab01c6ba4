using Engine.Interface;

namespace Sunmerra.Tours;

/// <summary>Coins or gems that burst out of a picture and fly into their counter.</summary>
public sealed class FlyingRewards : Component
{
    const float BurstRadius = 35;

    /// <summary>One coin or gem.</summary>
    [Authored] Template iconTemplate = null!;

    /// <summary>Seconds of the burst.</summary>
    [Authored(Min = 0.01)] float rewardBurstDuration = 0.2f;

    /// <summary>Seconds of the flight.</summary>
    [Authored(Min = 0.01)] float rewardFlyDuration = 0.7f;

    /// <summary>Seconds between one and the next.</summary>
    [Authored(Min = 0)] float rewardFlyStagger = 0.04f;

    /// <summary>More than these are paid, but do not fly.</summary>
    [Authored(Min = 1)] int maxFlyingRewardIconCount = 30;

    /// <summary>Sends copies of a picture on their way; the tween ends as the last one lands.</summary>
    public Tween Fly(int amount, Image source, Element counter)
    {
        var flights = new Sequence(this);
        for (var number = 0; number < Math.Min(amount, maxFlyingRewardIconCount); number++)
        {
            var icon = iconTemplate.Spawn<Image>(Object);
            icon.Sprite = source.Sprite;
            flights.Insert(number * rewardFlyStagger, Flight(icon, source, counter));
        }
        return flights.Unscaled();
    }

    Sequence Flight(Image icon, Element source, Element counter)
    {
        var (start, end) = (icon.PositionAt(source.ScreenCenter), icon.PositionAt(counter.ScreenCenter));
        var (sine, cosine) = MathF.SinCos(Chance.Range(0, MathF.Tau));
        var scattered = start + new Vector2(cosine, sine) * MathF.Sqrt(Chance.Value) * BurstRadius;
        (icon.Position, icon.Object.LocalScale) = (start, Vector3.Zero);
        return new Sequence(this)
            .Append(icon.Object.TweenScale(1, rewardBurstDuration).Eased(Ease.OutBack))
            .Join(icon.TweenPosition(scattered, rewardBurstDuration).Eased(Ease.OutCubic))
            .Append(icon.TweenPosition(end, rewardFlyDuration).Eased(Ease.InBack))
            .Call(icon.Object.Destroy);
    }
}
