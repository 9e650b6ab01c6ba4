namespace Tervani;

/// <summary>A node that keeps generic data, as a JSON text.</summary>
public abstract class SerializedConfigNode : ConfigNode, IGenericDataProvider
{
    bool isDirty;

    public string SerializedGenericData { get; set; } = "";

    /// <summary>Read from the text when it is first asked for.</summary>
    public PropertyTree GenericData => field ??= Json.GetPropertyTreeFromJson(SerializedGenericData);

    public void MarkDirty() => isDirty = true;

    /// <summary>Writes changed data back into the text.</summary>
    public void UpdateIfDirty()
    {
        if (isDirty) (SerializedGenericData, isDirty) = (Json.GetJsonFromPropertyTree(GenericData), false);
    }

    public PropertyTree? GetGenericData(string path) =>
        GenericData.ContainsPropertyTreeKey(path) ? GenericData.GetPropertyTree(path) : null;

    public PropertyTree GetOrCreateGenericData(string path) => GenericDataCapture.Reach(GenericData, path);
}
