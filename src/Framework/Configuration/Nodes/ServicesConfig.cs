namespace Tervani;

/// <summary>The full name of the class that serves as each of the facade's services; empty for its default.</summary>
public sealed class ServicesConfig
{
    public string activityModuleType = "";
    public string advertsServiceType = "";
    public string assetsServiceType = "";
    public string audioServiceType = "";
    public string dataServiceType = "";
    public string dateTimeServiceType = "";
    public string frameHostServiceType = "";
    public string inputServiceType = "";
    public string localizationServiceType = "";
    public string loggerConfiguratorServiceType = "";
    public string pluginsServiceType = "";
    public string stateServiceType = "";
    public string uiModuleType = "";
}
