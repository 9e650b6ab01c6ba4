namespace Engine.Interface;

/// <summary>A heading that shows and hides what belongs under it.</summary>
public sealed class Foldout : Toggle
{
    /// <summary>Active while the foldout is on.</summary>
    [Authored] SceneObject content = null!;

    protected override string BaseStyle => "foldout";

    protected override void Show()
    {
        base.Show();
        Icon = Sprite.Named(IsOn ? "circle-chevron-down" : "circle-chevron-right");
        content.SetActive(IsOn);
    }
}
