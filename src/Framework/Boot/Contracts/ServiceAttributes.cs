namespace Tervani;

/// <summary>A declaration that lists services, by type or by full type name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ServiceListAttribute(object[] services) : Attribute
{
    protected IReadOnlyList<string> TypeNames { get; } = [.. services.Select(service => service.ToString()!)];
}

/// <summary>
/// These services must be there exactly once, and start first. A service that declares nothing at all starts after
/// every service that the configuration chooses; with an empty list it waits for none.
/// </summary>
public sealed class RequiredServicesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> RequiredServicesTypeNames => TypeNames;
}

/// <summary>These services start first, if they are there.</summary>
public sealed class InitializeAfterServicesAttribute(params object[] services) : ServiceListAttribute(services)
{
    public IReadOnlyList<string> ServicesTypeNames => TypeNames;
}

/// <summary>Marks the interface under which a service is published, and by which declarations name it.</summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class ServiceIdentifyingTypeAttribute : Attribute;

/// <summary>Marks an interface whose implementation the configuration chooses.</summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class ServiceTypeKeyAttribute(string typeKey, string defaultType = "") : Attribute
{
    /// <summary>The path in the configuration that holds the implementation's full name.</summary>
    public string TypeKey => typeKey;

    /// <summary>The full name to take where that path is empty.</summary>
    public string DefaultType => defaultType;
}

/// <summary>Says what a failed start of this service means for the others.</summary>
[AttributeUsage(AttributeTargets.Interface | AttributeTargets.Class, Inherited = false)]
public sealed class ServiceInitializationConfigurationAttribute : Attribute
{
    public bool FailCoreInitializationOnServiceInitializationFail { get; set; }
}
