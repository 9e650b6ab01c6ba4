/*
 * Reads the list of network adapters from a JSON text resource, anew at each access; without any
 * text the list is empty.
 */
namespace Tervani.Ads;

/// <summary>One network's adapter, as the tester overlay lists it.</summary>
public sealed class LevelPlayAdapterVersionInfo
{
    public const string ResourceLoadPath = "Core/LevelPlayAdapterVersions";

    public string? name, version;

    public static List<LevelPlayAdapterVersionInfo> AdapterList =>
        Resources.LoadText(ResourceLoadPath) is { Length: > 0 } text
            ? Json.DeserializeFromString<List<LevelPlayAdapterVersionInfo>>(text)
            : [];
}
