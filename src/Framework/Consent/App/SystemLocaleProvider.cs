using Tervani.Native;

namespace Tervani.Consent;

/// <summary>
/// The device's language and country, read once. They are plain codes: the program knows no culture but the invariant
/// one, so that it behaves alike on every machine.
/// </summary>
public sealed class SystemLocaleProvider
{
    string language = "iv", country = "IV";

    public SystemLocaleProvider()
    {
        if (Phone.Class("java.util.Locale").Call<INativeObject?>("getDefault") is not { } locale) return;
        if (locale.Call<string?>("getLanguage") is { Length: 2 } spoken) language = spoken.ToLowerInvariant();
        if (locale.Call<string?>("getCountry") is { Length: 2 } land) country = land.ToUpperInvariant();
    }

    /// <summary>Two small letters, such as "pt".</summary>
    public static string Language
    {
        get => World.Local<SystemLocaleProvider>().language;
        set => World.Local<SystemLocaleProvider>().language = value;
    }

    /// <summary>Two capitals, such as "BR".</summary>
    public static string Country
    {
        get => World.Local<SystemLocaleProvider>().country;
        set => World.Local<SystemLocaleProvider>().country = value;
    }
}
