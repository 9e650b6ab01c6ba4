using Engine.Interface;

namespace Tervani;

/// <summary>Sees to it that screens get the pointer and the keys.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/inputServiceType", "Tervani.InputService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IInputService : ICoreService
{
    /// <summary>The engine's system that hands input to screens, if this service has asked for it.</summary>
    WorldSystem? EventSystem { get; }
}

/// <inheritdoc cref="IInputService"/>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
[FormerlyKnownAs("Tervani.Input.InputService")]
public sealed class InputService : CoreService, IInputService
{
    public WorldSystem? EventSystem { get; private set; }

    protected override void Initialize()
    {
        if (Core.Config.GetConfigNode<InputConfig>(InputConfig.ConfigKey).createEventSystem)
            EventSystem = World.Local<InterfaceSystem>();
    }

    /// <summary>The system itself stays: the game's own screens use it too.</summary>
    protected override void Deinitialize() => EventSystem = null;
}

/// <summary>The settings of the <see cref="IInputService"/>.</summary>
public sealed class InputConfig : ConfigNode
{
    public const string ConfigKey = "inputConfig";

    public bool createEventSystem = true;

    public override string Key => ConfigKey;
}
