using Tervani.Analytics;

namespace Tervani.Consent;

/// <summary>Reports each answer of the age signal that is one of its four known ones.</summary>
public static class UserAgeRangeAnalytics
{
    public static void LogAgeComplianceResult(string? status, string? reason)
    {
        if (status is not ("Granted" or "Denied" or "Declined" or "Unknown")) return;
        Core.GetService<IFirebaseService>()
            ?.LogEvent($"age_compliance_{status.ToLowerInvariant()}", new() { ["reason"] = reason ?? "" });
    }
}
