namespace Tervani.Attribution;

/// <summary>Messages that a publisher shows inside the application. This game has none.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseInAppMessagingService : ICoreService;
