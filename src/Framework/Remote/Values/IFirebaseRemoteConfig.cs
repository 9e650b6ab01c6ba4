using Tervani.Analytics;

namespace Tervani.Remote;

/// <summary>The client for remote values. Each kind of device has one implementation, found by type.</summary>
public interface IFirebaseRemoteConfig : IRemoteValues
{
    bool IsInitialized { get; }

    void Initialize();

    void Deinitialize();
}

/// <summary>Holds the one <see cref="IFirebaseRemoteConfig"/>, which is needed before the services exist.</summary>
public static class FirebaseRemoteConfigWrapper
{
    public static IFirebaseRemoteConfig FirebaseRemoteConfig =>
        SharedClient<IFirebaseRemoteConfig>.Get("No Firebase Remote Config implementation found.");
}
