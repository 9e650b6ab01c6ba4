namespace Sunmerra.Progress;

// Characters, airlines, skills and the world tour.
public static partial class SaveGameBridge
{
    /// <summary>The id of the character played; empty when none is chosen.</summary>
    public static string GetSelectedPlayerCharacterId() => Data?.SelectedPlayerCharacterId ?? "";

    /// <summary>Stores the character played.</summary>
    public static void SetSelectedPlayerCharacterId(string? characterId) =>
        Change(data => data.SelectedPlayerCharacterId = characterId ?? "");

    /// <summary>The id of what a character wears; empty when nothing is stored.</summary>
    public static string GetEquippedOutfitId(string? characterId) => FindOutfit(characterId)?.OutfitId ?? "";

    /// <summary>Stores what a character wears.</summary>
    public static void SetEquippedOutfitId(string? characterId, string? outfitId)
    {
        if (string.IsNullOrEmpty(characterId))
            return;

        Change(data =>
        {
            if (FindOutfit(characterId) is not { } entry)
                data.PlayerCharacterEquippedOutfits.Add(entry = new() { CharacterId = characterId });
            entry.OutfitId = outfitId ?? "";
        });
    }

    /// <summary>Whether the player has applied to an airline.</summary>
    public static bool IsAirlineApplied(AirlineCompanies airline) => FindAirline(airline)?.Applied == true;

    /// <summary>Stores whether the player has applied to an airline.</summary>
    public static void SetAirlineApplied(AirlineCompanies airline, bool applied) =>
        Change(data => GetOrCreateAirlineEntry(data, airline).Applied = applied);

    /// <summary>Applications made so far.</summary>
    public static int GetJobApplyOfferCount() => Math.Max(0, Data?.JobApplyOfferCount ?? 0);

    /// <summary>Counts one more application and returns the new count.</summary>
    public static int IncrementJobApplyOfferCount()
    {
        Change(data => data.JobApplyOfferCount = GetJobApplyOfferCount() + 1);
        return GetJobApplyOfferCount();
    }

    /// <summary>Which pair of celebrities flies next.</summary>
    public static int GetCelebrityPairIndex() => Data?.CelebrityPairIndex ?? 0;

    /// <summary>Moves on to the next of so many pairs.</summary>
    public static void AdvanceCelebrityPairIndex(int pairCount)
    {
        if (pairCount > 0)
            Change(data => data.CelebrityPairIndex = (data.CelebrityPairIndex + 1) % pairCount);
    }

    /// <summary>Whether a skill is trained.</summary>
    public static bool IsSkillOwned(string? skillId) =>
        !string.IsNullOrEmpty(skillId) && Data?.OwnedSkills.Contains(skillId) == true;

    /// <summary>Stores a skill as trained.</summary>
    public static void SetSkillOwned(string? skillId)
    {
        if (!string.IsNullOrEmpty(skillId))
            AddOnce(Data?.OwnedSkills, skillId);
    }

    /// <summary>Takes all skills away.</summary>
    public static void ClearAllSkills() => Change(data => data.OwnedSkills.Clear());

    /// <summary>Whether a region's reward was claimed.</summary>
    public static bool IsWorldMapGroupClaimed(int groupId) => Data?.WorldMapClaimedGroupIds.Contains(groupId) == true;

    /// <summary>Stores a region's reward as claimed.</summary>
    public static void MarkWorldMapGroupClaimed(int groupId) => AddOnce(Data?.WorldMapClaimedGroupIds, groupId);

    /// <summary>Whether the reward for a part of the map was claimed.</summary>
    public static bool IsWorldMapChapterClaimed(int part) => Data?.WorldMapClaimedChapterParts.Contains(part) == true;

    /// <summary>Stores the reward for a part of the map as claimed.</summary>
    public static void MarkWorldMapChapterClaimed(int part) => AddOnce(Data?.WorldMapClaimedChapterParts, part);

    /// <summary>The number of visited cities last shown for a part of the map; 0 is the first part.</summary>
    public static int GetWorldMapLastSeenVisitedCount(int part) =>
        (part == 0 ? Data?.WorldMapLastSeenVisitedCountPart1 : Data?.WorldMapLastSeenVisitedCountPart2) ?? 0;

    /// <summary>Stores the number of visited cities shown for a part of the map.</summary>
    public static void SetWorldMapLastSeenVisitedCount(int part, int visitedCount) => Change(data =>
    {
        if (part == 0)
            data.WorldMapLastSeenVisitedCountPart1 = visitedCount;
        else
            data.WorldMapLastSeenVisitedCountPart2 = visitedCount;
    });

    static PlayerCharacterOutfitEntry? FindOutfit(string? characterId) => string.IsNullOrEmpty(characterId)
        ? null
        : Data?.PlayerCharacterEquippedOutfits.Find(entry => entry.CharacterId == characterId);

    static AirlineCareerEntry? FindAirline(AirlineCompanies airline) =>
        Data?.AirlineCareer.Find(entry => entry.Airline == (int)airline);

    static AirlineCareerEntry GetOrCreateAirlineEntry(SaveData data, AirlineCompanies airline)
    {
        if (FindAirline(airline) is not { } entry)
            data.AirlineCareer.Add(entry = new() { Airline = (int)airline });
        return entry;
    }

    // Nothing here calls what follows.

    /// <summary>Whether the player has thrown an airline's offer away.</summary>
    public static bool IsAirlineDeleted(AirlineCompanies airline) => FindAirline(airline)?.Deleted == true;

    /// <summary>Stores whether the player has thrown an airline's offer away.</summary>
    public static void SetAirlineDeleted(AirlineCompanies airline, bool deleted) =>
        Change(data => GetOrCreateAirlineEntry(data, airline).Deleted = deleted);

    /// <summary>Takes a skill away.</summary>
    public static void ClearSkillOwned(string? skillId)
    {
        if (!string.IsNullOrEmpty(skillId) && Data?.OwnedSkills.Remove(skillId) == true)
            Persist();
    }
}
