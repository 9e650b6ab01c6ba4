namespace Tervani.Analytics;

/// <summary>The way to the analytics vendor. Each kind of device has one implementation, found by type.</summary>
public interface IFirebase : IAnalyticsEvents
{
    bool IsInitialized { get; }

    void SetSessionTimeoutDuration(long seconds);

    void Initialize();

    void Deinitialize();
}

/// <summary>Holds the one <see cref="IFirebase"/>, which is needed before the services exist.</summary>
public static class FirebaseWrapper
{
    public static IFirebase Firebase => SharedClient<IFirebase>.Get("No Firebase implementation found.");
}
