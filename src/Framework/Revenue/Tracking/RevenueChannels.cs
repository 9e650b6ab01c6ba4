using Tervani.Analytics;
using Tervani.Attribution;

namespace Tervani.Revenue;

/// <summary>The partners who are told of revenue beside the analytics. Mmp is the measurement partner.</summary>
enum Channel { Facebook, Mmp, TikTok }

/// <summary>The services that a tracker sends to. Any of them may be missing.</summary>
sealed class RevenueChannels
{
    readonly ITikTokAppEventsService? tikTok = Core.GetService<ITikTokAppEventsService>();

    public IFirebaseService? Analytics { get; } = Core.GetService<IFirebaseService>();
    public IAttributionService? Attribution { get; } = Core.GetService<IAttributionService>();
    public IFacebookService? Social { get; } = Core.GetService<IFacebookService>();

    /// <summary>A channel's name in remote keys and, in small letters, at the end of event names.</summary>
    public static string CodeOf(Channel channel) =>
        channel == Channel.Facebook ? "FB" : channel.ToString().ToUpperInvariant();

    /// <summary>False if there is no such service.</summary>
    public bool Send(Channel channel, string eventName)
    {
        if (channel == Channel.Facebook && Social is not null) Social.LogEvent(eventName);
        else if (channel == Channel.Mmp && Attribution is not null) Attribution.SendEvent(eventName);
        else if (channel == Channel.TikTok && tikTok is not null) tikTok.TrackCustomEvent(eventName);
        else return false;
        return true;
    }
}
