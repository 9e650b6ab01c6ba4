using Engine.Picture;

namespace Tervani;

public enum AssetRequestState { Idle, Downloading, Loading }

/// <summary>A file on its way from the server, the cache or the package.</summary>
public interface IAssetRequest
{
    AssetRequestState State { get; }

    bool IsDone { get; }

    bool IsSuccessful { get; }

    string? Error { get; }

    /// <summary>One of <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Ends it at once as failed, if it is still downloading.</summary>
    void CancelDownload();
}

/// <summary>A picture on its way.</summary>
public interface ITextureRequest : IAssetRequest
{
    event Action<ITextureRequest>? ProgressUpdated, Finished;

    Texture? LoadedTexture { get; }

    ITextureLoadArgs TextureLoadArgs { get; }
}

/// <summary>A bundle on its way.</summary>
public interface IBundleRequest : IAssetRequest
{
    event Action<IBundleRequest>? ProgressUpdated, Finished;

    AssetBundle? Bundle { get; }
}

/// <summary>
/// How a caller wants a picture kept. They are only carried: the engine has one form for all pictures.
/// </summary>
public interface ITextureLoadArgs
{
    /// <summary>The number of a pixel format.</summary>
    int Format { get; }

    /// <summary>How many smaller copies; -1 for all.</summary>
    int MipCount { get; }

    /// <summary>Whether its values are no colours.</summary>
    bool Linear { get; }
}

/// <inheritdoc cref="ITextureLoadArgs"/>
public sealed record TextureLoadArgs(int Format = 72, int MipCount = -1, bool Linear = false) : ITextureLoadArgs;
