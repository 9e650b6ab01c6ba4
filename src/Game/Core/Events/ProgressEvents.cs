namespace Sunmerra.Core;

/// <summary>The player's money has changed; carries the new balance.</summary>
public readonly record struct MoneyUpdated(float CurrentMoney);

/// <summary>The supplies budget of the coming flight has changed; carries the new budget.</summary>
public readonly record struct ContentMoneyUpdated(float ContentMoney);

/// <summary>The player's gems have changed; carries the new balance.</summary>
public readonly record struct GemUpdated(int CurrentGem);

/// <summary>Raised once for every level gained and then once without; the amount is the total experience.</summary>
public readonly record struct XPEarned(bool LevelUpgraded, int Amount);

/// <summary>The flight timer has stopped.</summary>
public readonly record struct LastFlightDuration(float DurationSeconds);

/// <summary>The player has a new name.</summary>
public readonly record struct PlayerNameChanged(string PlayerName);

/// <summary>Results of one kind were entered in the flight's books.</summary>
public readonly record struct SatisfactionRegistered(SatisfactionType SatisfactionType, bool IsSuccess, int Count);

/// <summary>A part of the hub's menu was unlocked or locked.</summary>
public readonly record struct UiUnlockStateChanged(string UnlockKey, bool Unlocked);

/// <summary>The on-screen sticks were switched on or off.</summary>
public readonly record struct JoystickEnabledEvent(bool Enabled);

/// <summary>The horizontal look sensitivity has changed.</summary>
public readonly record struct RotationSpeedXEvent(float Value);

/// <summary>The vertical look sensitivity has changed.</summary>
public readonly record struct RotationSpeedYEvent(float Value);

/// <summary>The walking speed setting has changed.</summary>
public readonly record struct MoveSpeedEvent(float Value);

/// <summary>A rewarded ad has paid out. Every listener compares the name with its own placement.</summary>
public readonly record struct RewardedAdSuccess(string RewardedName);

/// <summary>The tablet was picked up or put away.</summary>
public readonly record struct TabletInteracted(bool Activated);

/// <summary>The player stepped up to the mirror or left it.</summary>
public readonly record struct MirrorInteracted(bool Activated);
