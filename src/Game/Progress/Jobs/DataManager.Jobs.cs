using Engine.Interface;
using Engine.Picture;
using Sunmerra.Progress;

namespace Sunmerra.Core;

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

    public AirlineRequirementObject? GetAirlineRequirementObject(AirlineCompanies company) => Ladder.Find(company);

    public string GetAirlineDisplayName(AirlineCompanies company) =>
        Ladder.Find(company)?.CompanyDisplayName is { Length: > 0 } name ? name : company.ToString();

    public string GetCurrentCompanyDisplayName() => GetAirlineDisplayName(CurrentAirlineCompany);

    /// <summary>The title of the rank that the present job gives.</summary>
    public string? GetCurrentCompanyRankTitle() =>
        CurrentAirline is { } job ? LevelProgressionData.TitleOfRank(job.RankTitle) : null;

    public Texture? GetCurrentAirlineLogo() => CurrentAirline?.CompanyLogo;

    public Sprite? GetCurrentAirlineIDLogo() => CurrentAirline?.CompanyIdLogo;

    /// <summary>The colours of the aircraft on the coming flight; white when none are authored.</summary>
    public bool TryGetCurrentLevelDecalSettings(out PlaneDecalColorSettings settings) =>
        LevelProgressionData.TryGetPlaneDecalSettings(SceneLevel, out settings);

    public JobState GetJobState(AirlineRequirementObject airline)
    {
        if (airline.CurrentAirline == CurrentAirlineCompany)
            return JobState.Current;
        if (LevelNumber < airline.RequiredCharacterLevel)
            return JobState.LockedByLevel;
        return AreJobSkillRequirementsMet(airline) ? JobState.CanApply : JobState.NeedsTraining;
    }

    public bool AreJobSkillRequirementsMet(AirlineRequirementObject airline) =>
        SkillManager.InstanceIfExists is { } skills && skills.SkillsNeededFor(airline).All(skills.IsSkillOwned);

    /// <summary>Whether a better job is within the player's level, with or without more training.</summary>
    public bool HasAnyApplyableJob() =>
        Ladder.From(CurrentAirlineCompany).Any(job => GetJobState(job) is JobState.CanApply or JobState.NeedsTraining);

    /// <summary>Whether the player works for an airline or for one above it.</summary>
    public bool IsAirlineRouteRequirementMet(AirlineCompanies required) =>
        SaveGameBridge.IsAirlineApplied(required) || Ladder.Reaches(CurrentAirlineCompany, required);

    /// <summary>The cities whose routes an airline opens.</summary>
    public List<FlightDestinationSO> GetNewDestinationsForAirline(AirlineCompanies airline) =>
        [.. GetAllDestinations().Where(city => city.RequiredAirline == airline)];

    public int GetNewRouteCountForAirline(AirlineCompanies airline) => GetNewDestinationsForAirline(airline).Count;

    /// <summary>Takes a job whose level and skills the player has.</summary>
    public bool TryApplyToAirline(AirlineRequirementObject airline)
    {
        if (GetJobState(airline) != JobState.CanApply)
            return false;
        SaveGameBridge.SetAirlineApplied(CurrentAirlineCompany, false);
        SaveGameBridge.SetAirlineApplied(airline.CurrentAirline, true);
        SetAirlineCompany(airline.CurrentAirline);
        return true;
    }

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

    public void MarkUnlockedAirlinesAnnounced()
    {
        if (Ladder.OpenAt(LevelNumber).Count(job => Record.AnnouncedAirlines.AddSorted((int)job.CurrentAirline)) > 0)
            SavePlayerData();
    }

    public void RequestOpenJobsScreen() => SetJobsScreenOpenRequest(true);

    public void ClearJobsScreenOpenRequest() => SetJobsScreenOpenRequest(false);

    void SetJobsScreenOpenRequest(bool isRequested)
    {
        if (isRequested == IsJobsScreenOpenRequested)
            return;
        Record.JobsScreenOpenRequested = isRequested ? 1 : 0;
        SavePlayerData();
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
        SavePlayerData();
    }
}
