using Engine.Picture;

namespace Tervani.Tester;

/// <summary>A camera's field of view.</summary>
[ComponentFoldout(typeof(Camera), overridable: true)]
public sealed class CameraFoldout : IComponentFoldout
{
    /// <summary>No picture can be made with an angle of nothing, or of half a turn and more.</summary>
    const float Narrowest = 1, Widest = 179;

    public void FillComponent(IElementFactory factory, Entity component)
    {
        var camera = (Camera)component;
        factory.AddLabel("Camera");
        factory.AddSlider("Fov", 0, 360, camera.FieldOfView,
            degrees => camera.FieldOfView = Math.Clamp(degrees, Narrowest, Widest));
    }
}
