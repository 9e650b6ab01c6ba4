using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Keeps the player's name in any number of texts.</summary>
public sealed class PlayerNameTextBinder : Component
{
    /// <summary>The texts.</summary>
    [Authored] List<Label> targetTexts = [];

    /// <summary>Writes a name; a blank one becomes the default.</summary>
    public void ApplyName(string playerName) =>
        targetTexts.ForEach(text => text.Text = SaveGameBridge.TidyName(playerName));

    protected override void OnEnable()
    {
        EventManager.Subscribe<PlayerNameChanged>(changed => ApplyName(changed.PlayerName), WhileEnabled);
        ApplyName(SaveGameBridge.GetPlayerName());
    }
}
