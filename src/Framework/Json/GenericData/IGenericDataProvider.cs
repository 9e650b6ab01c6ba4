namespace Tervani;

/// <summary>
/// An object that keeps the values of some fields in a tree beside them. There a scalar is a tree with the property
/// "core_InstanceValue"; an object has one sub-tree for each field, and perhaps "core_InstanceType"; a list has the
/// sub-trees "0", "1" and so on; a dictionary has one for each key.
/// </summary>
public interface IGenericDataProvider
{
    PropertyTree GenericData { get; }

    void MarkDirty();

    void UpdateIfDirty();

    /// <summary>The data at a path of field names and indexes, if there are any.</summary>
    PropertyTree? GetGenericData(string path);

    PropertyTree GetOrCreateGenericData(string path);
}
