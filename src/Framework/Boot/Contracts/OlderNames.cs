namespace Tervani;

// Services were once called modules. Modules written then still compile against these.

public interface ICoreModuleBase : ICoreServiceBase;

public interface ICoreModule : ICoreService, ICoreModuleBase;

public interface IAsyncCoreModule : IAsyncCoreService, ICoreModule;

public abstract class CoreModule : CoreService, ICoreModule;

public abstract class AsyncCoreModule : AsyncCoreService, IAsyncCoreModule;

/// <summary>Read only where there is no <see cref="RequiredServicesAttribute"/>.</summary>
public sealed class RequiredModulesAttribute(params object[] modules) : ServiceListAttribute(modules)
{
    public IReadOnlyList<string> RequiredModulesTypeNames => TypeNames;
}

/// <summary>Read only where there is no <see cref="InitializeAfterServicesAttribute"/>.</summary>
public sealed class InitializeAfterModulesAttribute(params object[] modules) : ServiceListAttribute(modules)
{
    public IReadOnlyList<string> ModulesTypeNames => TypeNames;
}
