using System.Globalization;

namespace Engine;

/// <summary>Small stored settings: kept in memory, written a moment after a change and on quitting.</summary>
public static class Preferences
{
    static PreferenceFile File => World.Local<PreferenceFile>();

    public static bool Has(string key) => File.Get(key) is not null;

    public static string GetString(string key, string fallback = "") => File.Get(key) ?? fallback;

    public static int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public static float GetFloat(string key, float fallback = 0) => Get(key, fallback);

    public static void SetString(string key, string value) => File.Set(key, value);

    public static void SetInt(string key, int value) => File.Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => File.Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string key) => File.Set(key, null);

    public static void DeleteAll() => File.Clear();

    /// <summary>Has changes written at the end of this frame rather than a moment later.</summary>
    public static void Save() => File.Hurry();

    static T Get<T>(string key, T fallback) where T : IParsable<T> =>
        T.TryParse(File.Get(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;
}
