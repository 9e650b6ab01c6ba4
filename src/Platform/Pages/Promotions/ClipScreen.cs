using Engine.Interface;
using Engine.Picture;
using Tervani.CrossPromo;

namespace Platform.Pages;

/// <summary>Loops a square clip in the image beside it.</summary>
public sealed class ClipScreen : Component
{
    /// <summary>Pixels along an edge; best that of the clips.</summary>
    [Authored(Min = 1)] int resolution = 480;

    [Child(".")] Image image = null!;

    public void Play(string path)
    {
        var player = Object.Add<VideoPlayer>();
        player.IsLooping = true;
        player.TargetTexture =
            new Texture(resolution, resolution, new byte[resolution * resolution * 4]) { HasSmallerVersions = false };
        image.Sprite = new Sprite(player.TargetTexture);
        player.Play(path);
    }
}
