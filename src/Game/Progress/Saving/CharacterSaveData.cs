using System.Text.Json.Serialization;

namespace Sunmerra.Progress;

/// <summary>The record of the character file.</summary>
public sealed class CharacterSaveData : BaseSaveData
{
    /// <summary>The saved characters, at most one of each name.</summary>
    [JsonPropertyName(nameof(SavedCharacters))] public List<SavedCharacterRecord> SavedCharacters { get; set; } = [];
}

public sealed class SavedCharacterRecord
{
    /// <summary>What it is found by.</summary>
    [JsonPropertyName(nameof(CharacterName))] public string CharacterName { get; set; } = "";
}
