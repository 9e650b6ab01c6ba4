using System.Reflection;

namespace Tervani;

/// <summary>The record of one service: what it declares, its instance, and how its start or stop ended.</summary>
sealed class CoreServiceInitializer(Type serviceType, Type identifyingType)
{
    Action<bool>? awaitedReport;

    public Type ServiceType => serviceType;

    /// <summary>The type under which it is published and by which others declare that they need it.</summary>
    public Type ServiceIdentifyingType => identifyingType;

    public ICoreService? ServiceInstance { get; private set; }

    /// <summary>Null if the class says nothing, which is not the same as requiring nothing.</summary>
    public IReadOnlyList<string>? RequiredServices { get; } =
        (Declared<RequiredServicesAttribute>(serviceType)?.RequiredServicesTypeNames)
        ?? Declared<RequiredModulesAttribute>(serviceType)?.RequiredModulesTypeNames;

    public IReadOnlyList<string>? InitializeAfterServices { get; } =
        (Declared<InitializeAfterServicesAttribute>(serviceType)?.ServicesTypeNames)
        ?? Declared<InitializeAfterModulesAttribute>(serviceType)?.ModulesTypeNames;

    /// <summary>Whether the whole start fails if this service does.</summary>
    public bool FailsTheStart =>
        (Declared<ServiceInitializationConfigurationAttribute>(identifyingType)
            ?? Declared<ServiceInitializationConfigurationAttribute>(serviceType))
        is { FailCoreInitializationOnServiceInitializationFail: true };

    /// <summary>Whether a declaration that names this type means this service.</summary>
    public bool Matches(string typeName) => ReflectionUtility.GetTypeIncludingFormerNames(typeName) is { } type
        && (type == serviceType || type == identifyingType
            || ((type.IsAssignableTo(identifyingType) || identifyingType.IsAssignableTo(type))
                && type.IsDefined(typeof(ObsoleteAttribute), inherit: false)));

    /// <summary>A service that cannot be made stays without an instance, and its start reports a failure.</summary>
    public void CreateServiceInstance()
    {
        try
        {
            if (serviceType.IsAssignableTo(identifyingType))
                ServiceInstance = (ICoreService?)ReflectionUtility.CreateInstance(serviceType);
            else
                Exceptions.Throw(new InvalidOperationException(
                    $"'{serviceType}' is not an implementation of '{identifyingType}'. "
                    + "Invalid 'Services Facade Config'."));
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Exception while initializing services:\n{0}", failure);
        }
        if (ServiceInstance is not IAsyncCoreService service) return;
        service.InitializationSucceeded += () => awaitedReport?.Invoke(true);
        service.InitializationFailed += () => awaitedReport?.Invoke(false);
        service.Deinitialized += () => awaitedReport?.Invoke(false);
    }

    public void InitializeService(Action<bool> report)
    {
        if (ServiceInstance is not { IsInitialized: false } service)
        {
            report(ServiceInstance is not null);
            return;
        }
        var manner = service is IAsyncCoreService ? "asynchronously" : "synchronously";
        Log.InfoFormat("Will initialize service {0}: {1}", manner, identifyingType.Name);
        Call(service.Initialize, "initializing", report);
    }

    public void DeinitializeService(Action stopped)
    {
        if (ServiceInstance is { } service) Call(service.Deinitialize, "deinitializing", _ => stopped());
        else stopped();
    }

    public override string ToString() => $"{serviceType} - {nameof(CoreServiceInitializer)}";

    static T? Declared<T>(Type type) where T : Attribute => type.GetCustomAttribute<T>(inherit: false);

    /// <summary>
    /// Reports once, and never from inside the service: what the next service throws is then not blamed on this one.
    /// </summary>
    void Call(Action operation, string doing, Action<bool> report)
    {
        bool? outcome = null;
        awaitedReport = isRunning => outcome ??= isRunning;
        try
        {
            operation();
            if (ServiceInstance is not IAsyncCoreService) outcome = ServiceInstance!.IsInitialized;
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Exception while {0} services:\n{1}", doing, failure);
            outcome = false;
        }
        if (outcome is { } known) Report(known);
        else awaitedReport = Report;

        void Report(bool isRunning)
        {
            awaitedReport = null;
            report(isRunning);
        }
    }
}
