namespace Tervani;

/// <summary>
/// Counts the periods in which the application is busy with something outside its flow. Where there are a state
/// service and a UI service, such a period has a state and a window.
/// </summary>
[ServiceIdentifyingType]
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/activityModuleType", "Tervani.ActivityService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
[FormerlyKnownAs("Tervani.IActivityModule")]
public interface IActivityService : ICoreService
{
    bool IsEntered { get; }

    /// <summary>Entries nest; each needs its own exit.</summary>
    void Enter(bool withTransition = false, Action<bool>? callback = null);

    /// <summary>Only the callback of the last exit is called.</summary>
    void Exit(bool withTransition = false, Action<bool>? callback = null);
}

/// <summary>The settings of the <see cref="IActivityService"/>.</summary>
public sealed class ActivityConfig : ConfigNode
{
    public const string ConfigKey = "activityConfig";

    /// <summary>The state to enter.</summary>
    public string activityStateKey = "activity";

    public override string Key => ConfigKey;
}
