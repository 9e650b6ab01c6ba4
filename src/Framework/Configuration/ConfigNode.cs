using System.Runtime.Serialization;

namespace Tervani;

/// <summary>Settings that a patch may change while they are in use.</summary>
public abstract class LiveSettings : IExternalUpdateController, IExternalUpdateNotifier
{
    /// <summary>Raised once after a patch has changed the fields in place.</summary>
    public event Action? UpdatedExternally;

    public virtual bool WantsExternalUpdates => true;

    void IExternalUpdateNotifier.UpdatedExternally()
    {
        OnContentExternallyUpdated();
        UpdatedExternally?.Invoke();
    }

    /// <summary>Called after a patch, before the listeners.</summary>
    protected virtual void OnContentExternallyUpdated() { }
}

/// <summary>A typed section of the configuration. Its public fields are read by name, over their defaults.</summary>
public abstract class ConfigNode : LiveSettings, IDeserializationCallback
{
    List<ConfiguredList> movedLists = [];

    /// <summary>The section's key; by convention the type's constant <c>ConfigKey</c>.</summary>
    public abstract string Key { get; }

    /// <summary>Whether the values can be used.</summary>
    public virtual bool IsValid() => true;

    /// <summary>Checks and repairs the values; true if that changed any.</summary>
    public virtual bool Validate() => false;

    /// <summary>Called before the node is written as JSON.</summary>
    public virtual void OnWillSerialize() { }

    /// <summary>Called when the fields have been filled from the configuration.</summary>
    public virtual void OnDeserialization(object? sender) { }

    /// <summary>Makes ready for a patch: what the last check moved or left out returns to its place.</summary>
    internal void Uncheck() => movedLists.ForEach(list => list.Restore());

    /// <summary>Repairs what was read or patched, and names the section in the log if it is still of no use.</summary>
    internal void Check()
    {
        movedLists = [.. ConfiguredList.AllOf(this)];
        movedLists.ForEach(list => list.DropAbsent());
        Validate();
        movedLists.RemoveAll(list => !list.HasMoved);
        if (!IsValid()) Log.WarningFormat("The settings under '{0}' cannot be used as they are.", Key);
    }
}

/// <summary>The older kind of section, which lies under the name of its type.</summary>
public abstract class JsonConfigNode : LiveSettings
{
    /// <summary>The full name, a comma and the assembly.</summary>
    public static string GetTypeName(Type type) => JsonUtility.StoredNameOf(type);

    public static string GetConfigKey(Type type) => GetTypeName(type);

    // Nothing here calls what follows.

    public static string GetConfigKey<T>() where T : JsonConfigNode => GetTypeName(typeof(T));
}
