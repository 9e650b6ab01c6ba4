using Tervani.FilteredLogger;

namespace Tervani;

/// <summary>Offers the log's settings through the facade.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/loggerConfiguratorServiceType",
    "Tervani.LoggerConfiguratorService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface ILoggerConfiguratorService : ICoreService
{
    ILoggerOutputConfig LoggerOutputConfig { get; }
}

/// <summary>It has nothing to start: the logger loads its settings itself, with its first line.</summary>
[RequiredServices]
[FormerlyKnownAs("Tervani.FilteredLoggerConfigurator.LoggerConfiguratorService")]
[FormerlyKnownAs("FilteredLoggerConfigurator.LoggerConfiguratorService")]
[FormerlyKnownAs("FilteredLoggerConfigurator.LoggerConfigurator")]
public sealed class LoggerConfiguratorService : AsyncCoreService, ILoggerConfiguratorService
{
    public ILoggerOutputConfig LoggerOutputConfig => LoggerConfiguratorOutputLoader.LiveNode;

    protected override void Initialize(Action<bool> finished) => finished(true);

    protected override void Deinitialize(Action finished) => finished();
}
