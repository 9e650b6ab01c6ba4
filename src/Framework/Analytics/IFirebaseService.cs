namespace Tervani.Analytics;

/// <summary>The one exit for analytics events, the game's and the framework's.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseService : ICoreService, IAnalyticsEvents;
