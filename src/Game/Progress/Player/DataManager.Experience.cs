using Sunmerra.Core;

namespace Sunmerra.Progress;

// The two counts of progress: the career level, raised by experience, and the flight number.
public sealed partial class DataManager
{
    /// <summary>The career level, from 0; the player reads it plus one.</summary>
    public int CurrentLevel => Record.Level;

    /// <summary>All experience ever earned.</summary>
    public int CurrentXP => Record.Xp;

    /// <summary>The number of the coming flight, from 1.</summary>
    public int SceneLevel => Record.SceneLevel;

    /// <summary>Adds experience, raised by the buffs, and any levels that it brings.</summary>
    public void XPEarned(int xp)
    {
        Record.Xp += Maths.RoundToInt(BuffService.Apply(BuffType.XP, xp));
        CalculateXP();
    }

    /// <summary>Climbs every level that the experience allows, announcing each and then the final standing.</summary>
    public void CalculateXP()
    {
        while (LevelProgressionData.ReachesNextLevel(CurrentLevel, CurrentXP))
        {
            Record.Level++;
            EventManager.Trigger(new XPEarned(LevelUpgraded: true, CurrentXP));
        }

        EventManager.Trigger(new XPEarned(LevelUpgraded: false, CurrentXP));
        SaveGameBridge.Persist();
    }

    /// <summary>Moves on to the next flight; the finished one's score is its experience.</summary>
    public void LevelCompleted(int flightSatisfactionScore)
    {
        Record.GemsInFlight = 0;
        SetSceneLevel(SceneLevel + 1);

        var variant = GetTaskFlowOrderVariantIndex();
        AdvanceTaskFlowOrderVariant();
        Log.Info($"[DataManager] Task flow order variant advanced with level: {variant} -> {variant + 1}");

        EarnLevelXp(flightSatisfactionScore);
        SaveGameBridge.PersistAnalyticsKeys();
    }

    /// <summary>Earns a flight's score as experience, if it is above 0.</summary>
    public void EarnLevelXp(int flightSatisfactionScore)
    {
        if (flightSatisfactionScore > 0)
            XPEarned(flightSatisfactionScore);
    }

    /// <summary>Sets the number of the coming flight, at least 1.</summary>
    public void SetSceneLevel(int targetLevel)
    {
        Record.SceneLevel = Math.Max(1, targetLevel);
        SaveGameBridge.Persist();
    }

    /// <summary>The total experience at which a level is reached.</summary>
    public int GetLevelRequirementXp(int level) => LevelProgressionData[level].XpRequiredForLevel;

    /// <summary>The rank of a level.</summary>
    public string GetLevelTitle(int level) => LevelProgressionData[level].RankTitle;

    /// <summary>The supplies budget of a flight at the player's level, before buffs.</summary>
    public int GetCurrentLevelContentMoneyReward() => LevelProgressionData[CurrentLevel].ContentMoneyReward;

    /// <summary>The same in what the player wears, to which training adds.</summary>
    public float GetUntrainedBudget() => BuffService.Apply(BuffType.ContentMoney, GetCurrentLevelContentMoneyReward());

    /// <summary>The player's rank.</summary>
    public string GetCurrentLevelTitle() => GetLevelTitle(CurrentLevel);

    // Nothing here calls what follows.

    /// <summary>The experience at which the player's level was reached.</summary>
    public int GetCurrentLevelRequirementXP() => GetLevelRequirementXp(CurrentLevel);

    /// <summary>The experience at which the next level is reached.</summary>
    public int GetNextLevelRequirementXP() => GetLevelRequirementXp(CurrentLevel + 1);

    /// <summary>The rank of the next level.</summary>
    public string GetNextLevelTitle() => GetLevelTitle(CurrentLevel + 1);

    /// <summary>The rank of the level before.</summary>
    public string GetOldLevelTitle() => GetLevelTitle(CurrentLevel - 1);
}
