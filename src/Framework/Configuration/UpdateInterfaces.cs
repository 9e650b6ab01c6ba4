namespace Tervani;

/// <summary>An object that says whether patches may change it in place.</summary>
[FormerlyKnownAs("Tervani.Data.IExternalUpdateController")]
public interface IExternalUpdateController
{
    bool WantsExternalUpdates { get; }
}

/// <summary>An object that is told when a patch has changed it in place.</summary>
[FormerlyKnownAs("Tervani.Data.IExternalUpdateNotifier")]
public interface IExternalUpdateNotifier
{
    void UpdatedExternally();
}

/// <summary>An object built from the whole configuration that is told of every change to it.</summary>
public interface IPropertyTreeUpdateWatcher
{
    void OwnerPropertyTreeUpdated();
}

/// <summary>The older name of <see cref="IPropertyTreeUpdateWatcher"/>.</summary>
public interface IContainerUpdateWatcher
{
    void OwnerContainerUpdated();
}

/// <summary>A node that can bring values stored in an older layout up to date.</summary>
public interface IVersionedConfigNode
{
    /// <summary>True if it changed any.</summary>
    bool UpgradeVersion();
}
