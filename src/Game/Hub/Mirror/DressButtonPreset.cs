namespace Sunmerra.Hub;

/// <summary>The two marks on an outfit's card: that it is being tried on, and that it is not the player's.</summary>
public sealed class DressButtonPreset : Component
{
    /// <summary>The frame round what is tried on.</summary>
    [Authored] SceneObject? highlight;

    /// <summary>The padlock.</summary>
    [Authored] SceneObject? locked;

    public void SetHighlighted(bool isHighlighted) => highlight?.SetActive(isHighlighted);

    public void SetLocked(bool isLocked) => locked?.SetActive(isLocked);
}
