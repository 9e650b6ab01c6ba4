using System.Globalization;

namespace Tervani.Tester;

/// <summary>A tester's choice that is remembered from run to run. It is read once, and written on change.</summary>
public class PrefsParam<T> where T : IConvertible?
{
    readonly string key;
    T lastValue;

    public PrefsParam(string name, T defaultValue = default!)
    {
        (key, lastValue) = (GetKey(name), defaultValue);
        if (!HasValue)
            return;
        try
        {
            lastValue = ReadValue();
        }
        catch (FormatException failure)
        {
            Log.Error($"[TesterGUI:PrefsParam] Failed to parse stored value for key {key}={Preferences.GetString(key)}"
                + $" with exception '{failure.Message}'. This issue should be transient - will dissapear when new"
                + " values are serialized");
        }
    }

    /// <summary>Raised after another value was stored.</summary>
    public Action? OnChanged { get; set; }

    public T Value
    {
        get => lastValue;
        set
        {
            if (value is not null && value.Equals(lastValue))
                return;
            SaveValue(value);
            OnChanged?.Invoke();
        }
    }

    /// <summary>Whether anything was ever stored.</summary>
    public bool HasValue => Preferences.Has(key);

    public static string GetKey(string name) => "TesterGuiPrefs_" + name;

    public T ReadValue() => Parse(Preferences.GetString(key));

    /// <summary>The file follows a moment later, so that dragging a slider does not write it in every frame.</summary>
    public virtual void SaveValue(T value)
    {
        lastValue = value;
        Preferences.SetString(key, Format(value));
    }

    internal static T Parse(string text) => (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);

    internal static string Format(T value) => value?.ToString(CultureInfo.InvariantCulture) ?? "";
}

public sealed class BoolParam(string name, bool defaultValue = false) : PrefsParam<bool>(name, defaultValue);

public sealed class FloatParam(string name, float defaultValue = 0) : PrefsParam<float>(name, defaultValue);

public sealed class StringParam(string name, string? defaultValue = null) : PrefsParam<string?>(name, defaultValue);
