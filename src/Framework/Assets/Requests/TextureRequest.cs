using Engine.Picture;

namespace Tervani;

/// <summary>Decodes its picture at once, inside the call that brings the file.</summary>
sealed class TextureRequest(
    ITextureLoadArgs loadArgs, Action<ITextureRequest>? finished, Action<ITextureRequest>? progress)
    : AssetRequest, ITextureRequest
{
    public event Action<ITextureRequest>? ProgressUpdated = progress, Finished = finished;

    public Texture? LoadedTexture { get; private set; }

    public ITextureLoadArgs TextureLoadArgs => loadArgs;

    protected override void Read(string path, TargetDirectory root)
    {
        var bytes = FileUtility.ReadBinaryFile(path, root);
        if (bytes is null) Log.WarningFormat("Resource \"{0}\" is read as null, please check if file exist.", path);
        LoadedTexture = bytes is null ? null : Decode(bytes);
        if (LoadedTexture is null)
        {
            Fail(AssetsRequestStatusCode.ResourceLoadFailed,
                "Requested texture cannot be loaded. Make sure it is encoded as jpg or png.");
            return;
        }
        Log.InfoFormat("Loaded Texture from path {0}.", path);
        Succeed();
    }

    protected override void OnProgress() => ProgressUpdated?.Invoke(this);

    protected override void OnFinished() => Finished?.Invoke(this);

    /// <summary>The decoder has no exception of its own for bytes that are no picture.</summary>
    static Texture? Decode(byte[] bytes)
    {
        try { return Texture.Decode(bytes); }
        catch (Exception) { return null; }
    }
}
