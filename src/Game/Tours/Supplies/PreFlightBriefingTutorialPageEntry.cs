using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Tours;

/// <summary>The tour of one page of the supplies order.</summary>
[Authored]
public sealed record PreFlightBriefingTutorialPageEntry
{
    /// <summary>0 for service, 1 for special requests, 2 for emergencies.</summary>
    public int BriefingPageIndex { get; init; }

    /// <summary>Stored when it is over; the page's usual id unless given.</summary>
    public string TutorialSaveId
    {
        get => !string.IsNullOrWhiteSpace(field) ? field : BriefingPageIndex switch
        {
            0 => Tutorials.PreFlightBriefing,
            1 => Tutorials.PreFlightBriefingSpecialRequests,
            2 => Tutorials.PreFlightBriefingEmergency,
            _ => $"{Tutorials.PreFlightBriefing}_{BriefingPageIndex}",
        };
        init;
    } = "";

    /// <summary>Whether it pays gems: at the step that says so, or else at its last.</summary>
    public bool GrantGemRewardOnComplete { get; init; }

    /// <summary>How many gems it pays.</summary>
    [Authored(Min = 0)] public int CompletionGemReward { get; init; }

    /// <summary>What the guide says.</summary>
    public List<TutorialStep> Steps { get; init; } = [];

    /// <summary>What she says in between, while the question about gems is open.</summary>
    public List<TutorialStep> GemConfirmSteps { get; init; } = [];
}
