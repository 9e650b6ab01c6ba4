namespace Tervani.Tester;

/// <summary>A remembered value that goes to the stored settings, and tells the log, at every read and write.</summary>
public sealed class PrefsParamPrefs<T>(string name, T defaultValue = default!) where T : IConvertible?
{
    readonly string key = "PrefsParam_" + name;
    T value = defaultValue;

    /// <summary>Raised after every write, changed or not.</summary>
    public Action? OnChanged { get; set; }

    public bool HasValue => Preferences.Has(key);

    public bool IsSet => HasValue;

    public T Value
    {
        get
        {
            if (HasValue)
                value = PrefsParam<T>.Parse(Preferences.GetString(key));
            Engine.Log.Info($"returning Value {value}");
            return value;
        }
        set
        {
            Engine.Log.Info($"Writing {key} = {value}");
            this.value = value;
            Preferences.SetString(key, PrefsParam<T>.Format(value));
            Preferences.Save();
            OnChanged?.Invoke();
        }
    }
}
