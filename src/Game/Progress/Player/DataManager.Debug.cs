using Sunmerra.Core;

namespace Sunmerra.Progress;

// Short cuts for testers and designers; the game itself calls none of them.
public sealed partial class DataManager
{
    /// <summary>Gives 10000 experience.</summary>
    public void AddXPInEditor() => XPEarned(10000);

    /// <summary>Opens the level-end screen and pays the flight as it stands.</summary>
    public void DebugShowLevelEndUIWithProgression() =>
        EventManager.Trigger(new GameEvent(GameEvent.ShowLevelEnd, Initialized: true));

    // Nothing here calls what follows.

    /// <summary>Gives 1000 money.</summary>
    public void AddMoney4Editor() => MoneyUpdated(1000);

    /// <summary>Adds 1000 to the supplies budget.</summary>
    public void AddContentMoneyInEditor() => ContentMoneyUpdated(1000);

    /// <summary>Gives 50 gems.</summary>
    public void AddGemInEditor() => GemUpdated(50);
}
