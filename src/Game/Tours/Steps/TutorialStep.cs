using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>What a step pays.</summary>
public enum TutorialRewardType { None, Gem, Coin }

/// <summary>One thing that the guide says, and what ends it.</summary>
[Authored]
public sealed record TutorialStep
{
    /// <summary>The heading, which also names the step in the analytics.</summary>
    public string Header { get; init; } = "";

    /// <summary>At most two lines.</summary>
    public string Description { get; init; } = "";

    /// <summary>Names what is lit, and the hooks of the step.</summary>
    public string SpotlightTargetKey { get; init; } = "";

    /// <summary>Whether only a deed of the player ends it, and no tap.</summary>
    public bool IsCondition { get; init; }

    /// <summary>That deed; the spotlight's key unless given.</summary>
    public string ConditionKey { get; init; } = "";

    /// <summary>Another picture of the guide, from this step on.</summary>
    public Engine.Interface.Sprite? HostessSprite { get; init; }

    /// <summary>The guide's voice.</summary>
    public SoundClip? AudioClip { get; init; }

    /// <summary>Played when there is no voice.</summary>
    public ESoundType StepSound { get; init; }

    /// <summary>What is paid as the step ends.</summary>
    public TutorialRewardType RewardType { get; init; }

    /// <summary>How much of it.</summary>
    public int RewardAmount { get; init; }

    /// <summary>Names the counter that the reward flies to.</summary>
    public string RewardTargetKey { get; init; } = "";

    internal bool HasReward => RewardType != TutorialRewardType.None && RewardAmount > 0;

    internal string Deed => string.IsNullOrWhiteSpace(ConditionKey) ? SpotlightTargetKey : ConditionKey;
}
