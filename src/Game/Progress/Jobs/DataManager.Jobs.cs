using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Progress;

// The employer, and the ladder that leads from one airline to the next.
public sealed partial class DataManager
{
    /// <summary>The level as the player sees it, counted from 1.</summary>
    public int LevelNumber => CurrentLevel + 1;

    /// <summary>Whether the jobs screen should open at the next chance.</summary>
    public bool IsJobsScreenOpenRequested => Record.JobsScreenOpenRequested == 1;

    JobLadder Ladder => field ??= new JobLadder(LevelProgressionData.AirlineRequirements);

    AirlineRequirementObject? CurrentAirline => Ladder.Find(CurrentAirlineCompany);

    /// <summary>All airlines, lowest rung first.</summary>
    public IReadOnlyList<AirlineRequirementObject> GetAllAirlines() => Ladder.Rungs;

    /// <summary>The job at an airline, if it has one.</summary>
    public AirlineRequirementObject? GetAirlineRequirementObject(AirlineCompanies company) => Ladder.Find(company);

    /// <summary>What the player reads for an airline; its name in code when it has no other.</summary>
    public string GetAirlineDisplayName(AirlineCompanies company) =>
        Ladder.Find(company)?.CompanyDisplayName is { Length: > 0 } name ? name : company.ToString();

    /// <summary>What the player reads for the employer.</summary>
    public string GetCurrentCompanyDisplayName() => GetAirlineDisplayName(CurrentAirlineCompany);

    /// <summary>The title of the rank that the present job gives.</summary>
    public string? GetCurrentCompanyRankTitle() =>
        CurrentAirline is { } job ? LevelProgressionData.TitleOfRank(job.RankTitle) : null;

    /// <summary>The employer's logo, as the aircraft wears it.</summary>
    public Texture? GetCurrentAirlineLogo() => CurrentAirline?.CompanyLogo;

    /// <summary>The employer's badge.</summary>
    public Sprite? GetCurrentAirlineIDLogo() => CurrentAirline?.CompanyIdLogo;

    /// <summary>The colours of the aircraft on the coming flight; white when none are authored.</summary>
    public bool TryGetCurrentLevelDecalSettings(out PlaneDecalColorSettings settings) =>
        LevelProgressionData.TryGetPlaneDecalSettings(SceneLevel, out settings);

    /// <summary>What stands between the player and a job; the level is asked before the skills.</summary>
    public JobState GetJobState(AirlineRequirementObject airline)
    {
        if (airline.CurrentAirline == CurrentAirlineCompany)
            return JobState.Current;
        if (LevelNumber < airline.RequiredCharacterLevel)
            return JobState.LockedByLevel;
        return AreJobSkillRequirementsMet(airline) ? JobState.CanApply : JobState.NeedsTraining;
    }

    /// <summary>Whether the player has the language and all other skills that a job asks for.</summary>
    public bool AreJobSkillRequirementsMet(AirlineRequirementObject airline) =>
        SkillManager.Instance.SkillsNeededFor(airline).All(SkillManager.Instance.IsSkillOwned);

    /// <summary>Whether a better job is within the player's level, with or without more training.</summary>
    public bool HasAnyApplyableJob() =>
        Ladder.From(CurrentAirlineCompany).Any(job => GetJobState(job) is JobState.CanApply or JobState.NeedsTraining);

    /// <summary>Whether the player works for an airline or for one above it.</summary>
    public bool IsAirlineRouteRequirementMet(AirlineCompanies required) =>
        SaveGameBridge.IsAirlineApplied(required) || Ladder.Reaches(CurrentAirlineCompany, required);

    /// <summary>The cities whose routes an airline opens.</summary>
    public List<FlightDestinationSO> GetNewDestinationsForAirline(AirlineCompanies airline) =>
        [.. GetAllDestinations().Where(city => city.RequiredAirline == airline)];

    /// <summary>How many routes an airline opens.</summary>
    public int GetNewRouteCountForAirline(AirlineCompanies airline) => GetNewDestinationsForAirline(airline).Count;

    /// <summary>Takes a job whose level and skills the player has.</summary>
    public bool TryApplyToAirline(AirlineRequirementObject airline) => JobApplication.TrySubmit(this, airline);

    /// <summary>Changes the employer without asking for anything.</summary>
    public void SetAirlineCompany(AirlineCompanies company)
    {
        if (company == CurrentAirlineCompany)
            return;
        Record.AirlineCompany = (int)company;
        SaveCareerChange();
    }

    /// <summary>Whether an airline has come within reach that the player has not been told about.</summary>
    public bool HasUnannouncedUnlockedAirlines() => Ladder.OpenAt(LevelNumber).Any(job =>
        job.CurrentAirline != CurrentAirlineCompany && !Record.AnnouncedAirlines.Contains((int)job.CurrentAirline));

    /// <summary>Notes that the player has seen every airline within reach.</summary>
    public void MarkUnlockedAirlinesAnnounced()
    {
        var isNews = false;
        foreach (var job in Ladder.OpenAt(LevelNumber))
            isNews |= Record.AnnouncedAirlines.AddSorted((int)job.CurrentAirline);
        if (isNews)
            SaveGameBridge.Persist();
    }

    void SetJobsScreenOpenRequest(bool isRequested)
    {
        if (isRequested == IsJobsScreenOpenRequested)
            return;
        Record.JobsScreenOpenRequested = isRequested ? 1 : 0;
        SaveGameBridge.Persist();
    }

    void LoadAirlineJobs()
    {
        if (CurrentAirline is null)
            Record.AirlineCompany = (int)AirlineCompanies.NorthAmerican;
        if (!SaveGameBridge.IsAirlineApplied(CurrentAirlineCompany))
            SaveGameBridge.SetAirlineApplied(CurrentAirlineCompany, true);

        // What is within reach when a record is first seen is no news.
        if (Record.AnnouncedAirlinesInitialized == 1)
            return;
        Record.AnnouncedAirlinesInitialized = 1;
        MarkUnlockedAirlinesAnnounced();
        SaveGameBridge.Persist();
    }

    // Nothing here calls what follows.

    /// <summary>The main colour of the aircraft on the coming flight.</summary>
    public bool TryGetCurrentLevelDecalColor(out Color color) =>
        LevelProgressionData.TryGetPlaneDecalColor(SceneLevel, out color);

    /// <summary>Saves the wish to open the jobs screen at the next chance.</summary>
    public void RequestOpenJobsScreen() => SetJobsScreenOpenRequest(true);

    /// <summary>Withdraws the wish to open the jobs screen.</summary>
    public void ClearJobsScreenOpenRequest() => SetJobsScreenOpenRequest(false);
}

/// <summary>What stands between the player and a job.</summary>
public enum JobState
{
    Current = 0,
    CanApply = 1,
    NeedsTraining = 2,
    LockedByLevel = 3,
}

/// <summary>Changing employer: the new job, the count of applications and the airline's two letters.</summary>
static class JobApplication
{
    public static bool TrySubmit(DataManager player, AirlineRequirementObject job)
    {
        if (player.GetJobState(job) != JobState.CanApply)
            return false;

        using var write = SaveManager.Instance.AsOneWrite();
        SaveGameBridge.SetAirlineApplied(player.CurrentAirlineCompany, false);
        SaveGameBridge.SetAirlineApplied(job.CurrentAirline, true);
        SaveGameBridge.IncrementJobApplyOfferCount();
        player.SetAirlineCompany(job.CurrentAirline);
        Answer(MailType.ApplicationReceived, "Application Received");
        Answer(MailType.JobApplicationAccepted, "Re: Your Application");
        return true;

        void Answer(MailType kind, string subject) => MailManager.Instance.SendEmail(
            kind, job.CompanyDisplayName, subject, player.PlayerName, job.CompanyIdLogo,
            player.GetCurrentCompanyRankTitle(), job.CompanyDisplayName, $"{job.BonusPerFlight}");
    }
}
