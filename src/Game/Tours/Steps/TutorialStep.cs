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

    /// <summary>What it is about, in a word beside the counter. Without a header it is the heading.</summary>
    public string Title { get; init; } = "";

    /// <summary>At most two lines.</summary>
    public string Description { get; init; } = "";

    /// <summary>Names what is lit, and the hooks of the step.</summary>
    public string SpotlightTargetKey { get; init; } = "";

    /// <summary>Whether only a deed of the player ends it, and no tap.</summary>
    public bool IsCondition { get => field || WaitForGemConfirmDismiss; init; }

    /// <summary>That deed; the spotlight's key unless given.</summary>
    public string ConditionKey { get; init; } = "";

    /// <summary>Whether the deed is an answer to the question about gems.</summary>
    public bool WaitForGemConfirmDismiss { get; init; }

    /// <summary>Whether the finger comes although a tap will do.</summary>
    public bool ShowSequentialHandsOnStart { get; init; }

    /// <summary>Whether the gems of a page of the supplies order are paid here, and not at its last step.</summary>
    public bool ShowCompletionRewardPreview { get; init; }

    /// <summary>Another picture of the guide, from this step on.</summary>
    public Engine.Interface.Sprite? HostessSprite { get; init; }

    /// <summary>The guide's voice.</summary>
    public SoundClip? AudioClip { get; init; }

    /// <summary>Played when there is no voice.</summary>
    public ESoundType StepSound { get; init; }

    /// <summary>What is paid as the step ends.</summary>
    public TutorialRewardType RewardType { get; init; }

    /// <summary>How much is paid as the step ends.</summary>
    public int RewardAmount { get; init; }

    /// <summary>Names where it flies, if not to its usual counter; the spotlight's key unless given.</summary>
    public string RewardTargetKey { get; init; } = "";

    internal bool HasReward => RewardType != TutorialRewardType.None && RewardAmount > 0;

    internal string Heading => Either(Header, Title);

    internal string AnalyticsName => Either(Heading, SpotlightTargetKey);

    internal string RewardKey => Either(RewardTargetKey, SpotlightTargetKey);

    internal string Deed =>
        WaitForGemConfirmDismiss ? TourKeys.GemConfirmDismiss : Either(ConditionKey, SpotlightTargetKey);

    static string Either(string given, string otherwise) => string.IsNullOrWhiteSpace(given) ? otherwise : given;
}
