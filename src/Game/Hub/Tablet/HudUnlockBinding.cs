using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>What becomes of a feature's button while the feature is locked.</summary>
public enum HudUnlockLockedBehavior
{
    HideGameObject = 0,
    DisableInteractable = 1,
}

/// <summary>Ties a part of the tablet to a saved unlock flag, and that flag to a number of flights.</summary>
[Authored]
public sealed class HudUnlockBinding
{
    /// <summary>The flag; a blank one makes the binding inert.</summary>
    public string UnlockKey { get; init; } = "";

    /// <summary>Completed flights from which the flag is set; 0 leaves it to other code.</summary>
    public int RequiredPlaythroughCount { get; init; }

    /// <summary>What is shown or hidden; the button's object when there is none.</summary>
    public SceneObject? Target { get; init; }

    /// <summary>Works only while unlocked.</summary>
    public Button? Button { get; init; }

    /// <summary>Shown only while locked.</summary>
    public SceneObject? LockedIndicator { get; init; }

    /// <summary>Whether a locked button stays in view.</summary>
    public HudUnlockLockedBehavior LockedBehavior { get; init; }

    /// <summary>Whether it is the binding of a flag.</summary>
    internal bool Has(string unlockKey) => !string.IsNullOrWhiteSpace(unlockKey) && unlockKey == UnlockKey;

    /// <summary>Sets the flag from the number of flights, both ways.</summary>
    internal void Sync(DataManager player)
    {
        if (RequiredPlaythroughCount > 0)
            player.SetUiUnlock(UnlockKey, SaveGameBridge.GetPlaythroughCount() >= RequiredPlaythroughCount);
    }

    /// <summary>Makes the tablet agree with the flag, and with what else may keep the feature out of reach.</summary>
    internal void Apply(DataManager player, bool mayShow)
    {
        if (string.IsNullOrWhiteSpace(UnlockKey))
            return;
        var isUnlocked = SaveGameBridge.IsUiUnlock(UnlockKey);
        var staysInView = Button is not null && LockedBehavior == HudUnlockLockedBehavior.DisableInteractable;
        (Target ?? Button?.Object)?.SetActive(isUnlocked && mayShow || staysInView);
        LockedIndicator?.SetActive(!isUnlocked);
        Button?.Interactable = isUnlocked && mayShow;
    }
}
