namespace Tervani;

/// <summary>The field holds the path of an authored file, which an editor lets one pick.</summary>
public class AssetPathAttribute : PropertyAttribute
{
    public Type ObjectType { get; set; } = typeof(object);
    public bool ConsumeDragAndDropEvent { get; set; } = true;
    public bool IncludeExtension { get; set; } = true;
    public string[]? StripFromPath { get; set; }
    public string[]? SearchedDirectories { get; set; }
    public bool AllowEmpty { get; set; }
    public bool AllowSearch { get; set; } = true;
}

public sealed class DirectoryPathAttribute : AssetPathAttribute;

public sealed class StreamingAssetsPathAttribute : AssetPathAttribute;

public class ResourceObjectPathAttribute : AssetPathAttribute
{
    public ResourceObjectPathAttribute() => IncludeExtension = false;
}

public sealed class PrefabPathAttribute : ResourceObjectPathAttribute
{
    public PrefabPathAttribute() => ObjectType = typeof(SceneObject);
}
