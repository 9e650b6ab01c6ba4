using static Tervani.ServicesFacadeConfigNode;

namespace Tervani;

// Services that other products bring along. This game has none of them, and everything here copes with that; they
// are declared as far as the framework calls them.

/// <summary>A stack of named states that the whole application is in.</summary>
[ServiceTypeKey(CoreServicesConfigPath + "/stateServiceType", "Tervani.States.StateService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IStateService : ICoreService, IBackRequestHandler
{
    /// <summary>Raised when the machine has started, and at the end of each transition.</summary>
    event Action? ActiveStateChanged;

    string? ActiveState { get; }

    bool IsStarted { get; }

    bool IsInTransition { get; }

    bool IsShuttingDown { get; }

    void StartUp();

    void ShutDown(Action finished);

    void PushState(string state);

    void PopState(Action finished);
}

/// <summary>Windows, of which one has the focus.</summary>
[ServiceTypeKey(CoreServicesConfigPath + "/uiModuleType", "Tervani.UI.UIService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IUIService : ICoreService
{
    IWindow? FocusedWindow { get; }

    IActivityWindow? ActivityWindow { get; }

    void HideCurrentFocusedWindow();
}

/// <summary>A window of the <see cref="IUIService"/>. The callbacks hear false if the change was cancelled.</summary>
public interface IWindow
{
    bool IsShown { get; }

    void Show(bool withTransition, Action<bool> finished);

    void Hide(bool withTransition, Action<bool> finished);
}

/// <summary>The window that says that the application is busy.</summary>
public interface IActivityWindow : IWindow;

/// <summary>Something that knows what "back" means for it.</summary>
public interface IBackRequestHandler
{
    void ProcessBackRequest();
}

/// <summary>Texts by key, in the active language.</summary>
[ServiceTypeKey(CoreServicesConfigPath + "/localizationServiceType", "Tervani.Localization.LocalizationService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface ILocalizationService : ICoreService
{
    string ActiveLanguage { get; set; }

    string Translate(string key);
}

/// <summary>Named values of the application.</summary>
[ServiceTypeKey(CoreServicesConfigPath + "/dataServiceType", "Tervani.Data.DataService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IDataService : ICoreService
{
    void SetProperty(string key, object value);
}

/// <summary>A manager of a phone's plug-ins.</summary>
[ServiceTypeKey(CoreServicesConfigPath + "/pluginsServiceType", "Tervani.TestPlugins.TestPluginsService")]
public interface IPluginsService : IAsyncCoreService
{
    /// <summary>Raised when a plug-in takes the screen, and when it gives it back.</summary>
    event Action? ActivityEntered, ActivityExited;

    string? GetRemoteValue(string key);

    void LogEvent(string name);
}

[ServiceTypeKey(CoreServicesConfigPath + "/audioServiceType", "Tervani.Audio.AudioService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAudioService : ICoreService;

[ServiceTypeKey(CoreServicesConfigPath + "/advertsServiceType", "Tervani.Advertisements.AdvertsService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAdvertsService : ICoreService;

[ServiceTypeKey(CoreServicesConfigPath + "/dateTimeServiceType")]
public interface IDateTimeProviderService : ICoreService;
