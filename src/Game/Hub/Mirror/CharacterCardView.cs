using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Somebody whom the player can be, at the mirror.</summary>
public sealed class CharacterCardView : Component
{
    [Child(".")] Button button = null!;
    [Child] Image portrait = null!;
    [Child] Label nameText = null!;
    [Child] SceneObject selectedFrame = null!;

    Action? onClick;

    /// <summary>Shows a character; the click takes the place of the one before.</summary>
    public void Bind(PlayerCharacterSO character, bool isSelected, Action click)
    {
        (Object.Name, portrait.Sprite, nameText.Text) = (character.Id, character.Portrait, character.DisplayName);
        selectedFrame.SetActive(isSelected);
        onClick = click;
    }

    protected override void OnCreate() => button.Clicked.Add(() => onClick?.Invoke());
}
