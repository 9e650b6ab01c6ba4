namespace Tervani.Attribution;

/// <summary>Push messages, by whose token uninstalls are noticed. This game has none.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseMessagingService : ICoreService
{
    event Action<string>? TokenReceived;

    string? PushToken { get; }
}
