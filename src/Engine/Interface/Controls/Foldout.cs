namespace Engine.Interface;

/// <summary>A heading that shows and hides what belongs under it.</summary>
public sealed class Foldout : Toggle
{
    /// <summary>Active while the foldout is on.</summary>
    [Authored] SceneObject content = null!;

    /// <summary>The names of the icon before its text.</summary>
    [Authored] string openIcon = "circle-chevron-down", closedIcon = "circle-chevron-right";

    protected override string BaseStyle => "foldout";

    protected override void Show()
    {
        base.Show();
        Icon = Sprite.Named(IsOn ? openIcon : closedIcon);
        content.SetActive(IsOn);
    }
}
