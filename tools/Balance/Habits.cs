namespace Balance;

/// <summary>How much a player takes of what the game offers beside its flights.</summary>
public enum Habits
{
    /// <summary>No daily gift and no ad: the slowest career there is.</summary>
    OnlyFlies,

    /// <summary>Claims the day's reward and tasks, but never watches an ad.</summary>
    ComesDaily,

    /// <summary>Also takes every boost, celebrity, doubled budget, raised pay, spin and gift of the shop.</summary>
    WatchesEveryAd,
}
