using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>One button that turns the player's name into a field to type in, and back.</summary>
public sealed class PlayerNameEditToggle : Component
{
    /// <summary>The longest name that can be typed.</summary>
    [Authored] int maxCharacterCount = 12;

    /// <summary>Closes the card and keeps what was typed. Escape drops it.</summary>
    [Authored] Button closeButton = null!;

    /// <summary>It lies over the name while that is edited.</summary>
    [Child] InputField playerNameInput = null!;

    [Child] Button editButton = null!;
    [Child] SceneObject editVisual = null!, confirmVisual = null!;

    bool isEditing;

    /// <summary>Begins to edit, or keeps what was typed.</summary>
    public void OnEditButtonClicked()
    {
        if (isEditing)
        {
            DataManager.Instance.SetPlayerName(playerNameInput.Value);
            SaveGameBridge.Persist();
        }
        SetEditing(!isEditing);
        Screens.Focus(isEditing ? playerNameInput : null);
        playerNameInput.SelectAll();
    }

    protected override void OnCreate()
    {
        playerNameInput.MaxLength = Math.Max(1, maxCharacterCount);
        playerNameInput.Submitted += _ => OnEditButtonClicked();
        editButton.Clicked.Add(OnEditButtonClicked);
        closeButton.Clicked.Add(() =>
        {
            if (isEditing) OnEditButtonClicked();
        });
    }

    protected override void OnEnable() => SetEditing(false);

    void SetEditing(bool editing)
    {
        isEditing = editing;
        playerNameInput.Object.SetActive(editing);
        playerNameInput.SetWithoutNotice(SaveGameBridge.GetPlayerName());
        editVisual.SetActive(!editing);
        confirmVisual.SetActive(editing);
    }
}
