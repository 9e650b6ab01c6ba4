namespace Sunmerra.Progress;

/// <summary>The saved characters, by name. Changes reach the file only through <see cref="Persist"/>.</summary>
public static class CharacterSaveBridge
{
    /// <summary>Whether the character record is loaded.</summary>
    public static bool IsReady => CharacterSaveManager.InstanceIfExists is not null;

    /// <summary>The live list; an empty one of no record while none is loaded.</summary>
    public static List<SavedCharacterRecord> GetSavedCharacters() =>
        CharacterSaveManager.InstanceIfExists?.Data.SavedCharacters ?? [];

    /// <summary>The character of a name, if there is one.</summary>
    public static SavedCharacterRecord? FindCharacter(string? characterName) => string.IsNullOrEmpty(characterName)
        ? null
        : GetSavedCharacters().Find(saved => saved.CharacterName == characterName);

    // Nothing here calls what follows.

    /// <summary>Logs an error when the character record is not loaded.</summary>
    public static void EnsureExists()
    {
        if (!IsReady)
            Log.Error("[CharacterSaveBridge] CharacterSaveManager is not ready.");
    }

    /// <summary>Replaces the character of the same name where it stands, or adds it.</summary>
    public static void UpsertCharacter(SavedCharacterRecord data)
    {
        var characters = GetSavedCharacters();
        var index = characters.FindIndex(saved => saved.CharacterName == data.CharacterName);
        if (index < 0)
            characters.Add(data);
        else
            characters[index] = data;
    }

    public static void RemoveCharacter(string? characterName)
    {
        if (FindCharacter(characterName) is { } character)
            GetSavedCharacters().Remove(character);
    }

    /// <summary>Has the character file written.</summary>
    public static void Persist() => CharacterSaveManager.Instance.Save();
}
