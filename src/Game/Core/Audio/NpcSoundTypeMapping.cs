namespace Sunmerra.Core;

/// <summary>Which line a passenger answers an item or an action with.</summary>
public static class NpcSoundTypeMapping
{
    /// <summary>Every line that a complete voice has, in the order of their numbers.</summary>
    public static IEnumerable<ENpcSoundType> AllProfileSoundTypes =>
        Enum.GetValues<ENpcSoundType>().Where(type => type != ENpcSoundType.None);

    /// <summary>The thanks for a special request; false for an item that has no line.</summary>
    public static bool TryFromSpecialRequest(SpecialRequestItemType item, out ENpcSoundType type)
    {
        type = Extra.Of(item)?.Thanks ?? ENpcSoundType.None;
        return type != ENpcSoundType.None;
    }

    // Nothing here calls what follows.

    /// <summary>Looks a keyword up, whatever its case and the blanks around it.</summary>
    public static bool TryFromCelebrityAction(string? keyword, out ENpcSoundType type)
    {
        type = keyword?.Trim().ToLowerInvariant() switch
        {
            "greet" or "greeting" => ENpcSoundType.Greeting,
            "goodbye" or "farewell" => ENpcSoundType.Farewell,
            "walkby" => ENpcSoundType.PassBy,
            "coffee" or "coffe" => ENpcSoundType.Coffee,
            "water" => ENpcSoundType.Water,
            "napkin" => ENpcSoundType.Napkin,
            "beer" => ENpcSoundType.Beer,
            "wine" => ENpcSoundType.Wine,
            "vomit" => ENpcSoundType.VomitEnd,
            "trash" => ENpcSoundType.Trash,
            "firstaid" => ENpcSoundType.FirstAid,
            "food" or "meal" => ENpcSoundType.Meal,
            "nuts" => ENpcSoundType.Nuts,
            "chocolate" => ENpcSoundType.Chocolate,
            "popcorn" => ENpcSoundType.Popcorn,
            _ => ENpcSoundType.None,
        };
        return type != ENpcSoundType.None;
    }
}
