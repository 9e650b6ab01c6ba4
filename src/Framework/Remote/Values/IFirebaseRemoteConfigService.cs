namespace Tervani.Remote;

/// <summary>Values that the publisher can change without a new build.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseRemoteConfigService : ICoreService, IRemoteValues
{
    /// <summary>The key of the value that holds a patch for the configuration.</summary>
    string? GetCoreDiffKey();
}
