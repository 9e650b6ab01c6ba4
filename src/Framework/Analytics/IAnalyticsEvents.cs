using Tervani.Consent;

namespace Tervani.Analytics;

/// <summary>What the analytics service and the bridge behind it have in common.</summary>
public interface IAnalyticsEvents : IConsentConsumer
{
    /// <summary>The vendor's id of this installation, once the vendor has told it.</summary>
    string? AppInstanceId { get; set; }

    void LogEvent(string eventName);

    /// <summary>Values may be texts, flags, and numbers of 32 or 64 bits; any other is dropped.</summary>
    void LogEvent(string eventName, Dictionary<string, object?> parameters);

    /// <summary>Logs an event unless this installation has done so before.</summary>
    void LogEventOnce(string eventName);

    void SetConsent(bool hasConsent);

    void SetUserId(string? userId);

    /// <summary>A value of null clears the property.</summary>
    void SetUserPropertyString(string propertyName, string? value);
}
