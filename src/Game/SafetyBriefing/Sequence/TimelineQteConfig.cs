using Engine.Timelines;
using Sunmerra.Core;
using Sunmerra.PlayerBody;

namespace Sunmerra.SafetyBriefing;

/// <summary>One variant of the safety briefing.</summary>
[Authored]
public sealed class TimelineQteConfig
{
    /// <summary>Plays it. Its object is active only meanwhile.</summary>
    public Director PlayableDirector { get; init; } = null!;

    /// <summary>As she gives it.</summary>
    public Timeline FemaleTimeline { get; init; } = null!;

    /// <summary>As he gives it.</summary>
    public Timeline MaleTimeline { get; init; } = null!;

    /// <summary>What else of the scene is active meanwhile.</summary>
    public List<SceneObject> ActivateBeforePlay { get; init; } = [];

    /// <summary>The props of the player's model that it shows.</summary>
    public List<PlayerModelSocketId> ActivateModelProps { get; init; } = [];

    /// <summary>Where the targets appear: one for each of the timeline's signals, in their order.</summary>
    public List<SceneObject> QteSteps { get; init; } = [];

    /// <summary>The timeline for a character.</summary>
    public Timeline GetTimeline(EPlayerGender gender) => gender == EPlayerGender.Male ? MaleTimeline : FemaleTimeline;
}
