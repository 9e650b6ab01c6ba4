using System.IO.Compression;

namespace Tervani;

/// <summary>Several files that are fetched as one: a zip archive, whose comment is the bundle's name.</summary>
public sealed class AssetBundle
{
    readonly ZipArchive archive;

    AssetBundle(ZipArchive archive, string name) => (this.archive, Name) = (archive, name);

    public string Name { get; }

    static List<AssetBundle> Loaded => World.Local<List<AssetBundle>>();

    /// <summary>The bundle of this name, if it is in memory.</summary>
    public static AssetBundle? FindLoaded(string? name) => Loaded.Find(bundle => bundle.Name == name);

    /// <summary>One of its files, opened; null if it has none of that name.</summary>
    public Stream? Open(string assetName) => archive.GetEntry(assetName)?.Open();

    /// <summary>Lets go of it, so that it can be loaded again. What was read from it stays.</summary>
    public void Unload()
    {
        Loaded.Remove(this);
        archive.Dispose();
    }

    /// <summary>Null if the bytes are no bundle, or one of that name is loaded.</summary>
    internal static AssetBundle? Load(byte[] bytes, string fileName)
    {
        try
        {
            var archive = new ZipArchive(new MemoryStream(bytes));
            var bundle = new AssetBundle(archive, archive.Comment is { Length: > 0 } name ? name : fileName);
            if (FindLoaded(bundle.Name) is not null) return null;
            Loaded.Add(bundle);
            return bundle;
        }
        catch (InvalidDataException) { return null; }
    }
}
