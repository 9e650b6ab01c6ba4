namespace Tervani.Analytics;

/// <summary>Adds to the crash reports. Errors that nobody catches are collected without it being called.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseCrashlyticsService : ICoreService
{
    /// <summary>A value that later reports carry.</summary>
    void SetCustomKey(string key, string value);

    void SetCustomKey(string key, int value);

    void SetCustomKey(string key, float value);

    void SetCustomKey(string key, bool value);

    void LogMessage(string message);

    void SetUserId(string identifier);

    [Obsolete("LogException(Exception) is obsolete. Use LogException(string) instead.")]
    void LogException(Exception exception);

    void LogException(string exceptionMessage);

    void SetCrashlyticsCollectionEnabled(bool isEnabled);
}
