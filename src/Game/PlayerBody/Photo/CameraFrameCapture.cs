using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.PlayerBody;

/// <summary>The kind of file that a capture becomes.</summary>
public enum FrameImageFormat
{
    Png = 0,
    Jpg = 1,
}

/// <summary>Photographs the player's head into a file, framed as the camera is placed in the scene.</summary>
public sealed class CameraFrameCapture : LocalSingleton<CameraFrameCapture>
{
    const string ProfilePhotoFileNamePrefix = "profile_photo_";

    /// <summary>Switched on for the capture, like the camera.</summary>
    [Authored] SceneObject? headshotLight;

    /// <summary>Pixels.</summary>
    [Authored(Min = 1)] int width = 1024, height = 1024;

    /// <summary>What is written.</summary>
    [Authored] FrameImageFormat format = FrameImageFormat.Png;

    /// <summary>The higher, the larger and the better.</summary>
    [Authored(Min = 1, Max = 100)] int jpgQuality = 90;

    /// <summary>How the names of captures begin that are not profile photos.</summary>
    [Authored] string fileNamePrefix = "capture_";

    /// <summary>Whether the camera follows the head.</summary>
    [Authored] bool alignToHeadBone = true;

    /// <summary>Whether it turns to the head, rather than keep the rotation that it has in the scene.</summary>
    [Authored] bool lookAtHeadBone = true;

    SceneObject? headBone;
    HeadshotFraming? framing;

    /// <summary>Raised with the path of each new profile photo.</summary>
    public static event Action<string>? ProfilePhotoUpdated
    {
        add => World.Local<Listeners>().Updated += value;
        remove => World.Local<Listeners>().Updated -= value;
    }

    /// <summary>Its object, with all below it, is switched on for the capture.</summary>
    [Authored] public Camera SourceCamera { get; set; } = null!;

    /// <inheritdoc cref="ProfilePhotos.CurrentPath"/>
    public static string GetCurrentProfilePhotoPath() => ProfilePhotos.CurrentPath;

    /// <summary>Names the head to frame while the player has no model.</summary>
    public void RegisterHeadBone(SceneObject? head) => headBone = head;

    /// <summary>Frames the head. The first time, it learns the framing from where the camera stands.</summary>
    public void RealignCameraToHeadBone()
    {
        headBone = PlayerCharacterModelController.Instance.CurrentSockets?.CameraHeadBone ?? headBone;
        if (!alignToHeadBone || !headBone.IsAlive()) return;

        var camera = SourceCamera.Object;
        framing ??= HeadshotFraming.Learn(camera.Position, camera.Rotation, headBone.Position);
        var shot = lookAtHeadBone ? framing.Value : framing.Value with { Rotation = camera.Rotation };
        camera.SetPose(shot.PositionFor(headBone.Position), shot.Rotation);
    }

    /// <summary>Writes the player's new profile photo, and tells its path or what went wrong.</summary>
    public void CaptureProfilePhoto(Action<string>? onSaved = null, Action<Exception>? onError = null) =>
        Capture(ProfilePhotoFileNamePrefix, path =>
        {
            if (ProfilePhotos.Register(path)) World.Local<Listeners>().Updated?.Invoke(path);
            onSaved?.Invoke(path);
        }, onError);

    // Not as soon as a head is registered: the mirror shows the body all over the room, far from where it poses.
    protected override void OnStart() =>
        PlayerCharacterModelController.Instance.ModelShown.Listen(WhileAlive, RealignCameraToHeadBone);

    static void SwitchOn(SceneObject? thing, Scope scope)
    {
        if (thing is not { IsActiveSelf: false }) return;
        thing.SetActive(true);
        scope.Add(() => thing.SetActive(false));
    }

    void Capture(string prefix, Action<string>? onSaved, Action<Exception>? onError)
    {
        bool isJpg = format == FrameImageFormat.Jpg;
        var name = $"{prefix}{Clock.UtcNow.ToLocalTime():yyyyMMdd_HHmmssfff}{(isJpg ? ".jpg" : ".png")}";
        var (path, photo) = (Path.Combine(ProfilePhotos.Folder, name), Shoot());
        try
        {
            SafeFile.Write(path, isJpg ? photo.ToJpg(jpgQuality) : photo.ToPng());
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            Log.Warning($"CameraFrameCapture: Could not write {path}. {failure.Message}");
            onError?.Invoke(failure);
            return;
        }
        onSaved?.Invoke(path);
    }

    Texture Shoot()
    {
        using var shooting = new Scope();
        var camera = SourceCamera.Object;
        var (position, rotation) = (camera.Position, camera.Rotation);
        shooting.Add(() => camera.SetPose(position, rotation));
        SwitchOn(camera, shooting);
        SwitchOn(headshotLight, shooting);
        RealignCameraToHeadBone();
        return SourceCamera.TakePhoto(width, height);
    }

    sealed class Listeners
    {
        public Action<string>? Updated;
    }

    // Nothing here calls what follows.

    /// <summary>The newest profile photo, if there is one that can be read.</summary>
    public static Sprite? LoadCurrentProfilePhotoSprite() =>
        ProfilePhotos.LoadSpriteFromFile(ProfilePhotos.CurrentPath);

    /// <summary>Writes a picture, and tells its path or what went wrong before it returns.</summary>
    public void CaptureOneFrameToFile(Action<string>? onSaved = null, Action<Exception>? onError = null) =>
        Capture(fileNamePrefix, onSaved, onError);
}

/// <summary>From which side and how far a head is photographed.</summary>
public readonly record struct HeadshotFraming(Quaternion Rotation, float Distance)
{
    const float Tiny = 0.0001f;

    /// <summary>Keeps a camera's distance to a head and its pitch, and turns it to face the head.</summary>
    public static HeadshotFraming Learn(Vector3 cameraPosition, Quaternion cameraRotation, Vector3 head)
    {
        var sight = head - cameraPosition;
        var approach = sight.Flat().LengthSquared() < Tiny ? cameraRotation.Turn(Vector3.UnitZ).Flat() : sight.Flat();
        float yaw = approach.LengthSquared() < Tiny ? 0 : approach.Yaw();
        return new(Rotations.Euler(cameraRotation.ToEuler().X, yaw, 0), sight.Length() < Tiny ? 1 : sight.Length());
    }

    /// <summary>Where the camera has a head in the middle of its picture.</summary>
    public Vector3 PositionFor(Vector3 head) => head - Rotation.Turn(Vector3.UnitZ) * Distance;
}

/// <summary>Marks the head of the player's model, and tells the photo camera of it.</summary>
public sealed class CameraHeadBone : Component
{
    protected override void OnEnable() => CameraFrameCapture.InstanceIfExists?.RegisterHeadBone(Object);
}
