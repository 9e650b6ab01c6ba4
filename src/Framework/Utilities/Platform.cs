namespace Tervani;

/// <summary>
/// The platform that the framework believes it runs on, by the numbers that the publisher's servers know.
/// </summary>
public static class Platform
{
    public const int MissingPlatformFile = -2, Unknown = 0;
    public const int iOS = 1, tvOS = 2, Android = 3, Amazon = 4, Windows = 5, WSAPlayer = 5, macOS = 7;
    public const int WindowsStandalone = 8, Linux = 9, WebGL = 10, SamsungTV = 11, Switch = 12, DedicatedServer = 13;
    public const int PS4 = 14, PS5 = 15, XboxOne = 16, XboxSeries = 17;

    public const string PlatformFileResourcePath = "Core/BuildDefines/platformInfo";

    static readonly IReadOnlyList<(int Number, string Name)> Names =
    [
        (iOS, "iOS"), (tvOS, "tvOS"), (Amazon, "Amazon"), (Android, "Android"), (WSAPlayer, "WSAPlayer"),
        (macOS, "macOS"), (WindowsStandalone, "WindowsStandalone"), (Linux, "Linux"), (WebGL, "WebGL"),
        (SamsungTV, "SamsungTV"), (Switch, "Nintendo Switch"), (DedicatedServer, "Dedicated Server"), (PS4, "PS4"),
        (PS5, "PS5"), (XboxOne, "XboxOne"), (XboxSeries, "XboxSeries"),
    ];

    /// <summary>What the platform file says. It is read once; a missing one is looked for again.</summary>
    public static int Current
    {
        get
        {
            if (Surroundings.Current.Platform < 0) ReloadCurrentPlatformFile();
            return Surroundings.Current.Platform;
        }
    }

    public static string CurrentPlatformName => GetPlatformName(Current);

    public static void ReloadCurrentPlatformFile() => Surroundings.Current.Platform = ReadPlatformFile();

    public static int ReadPlatformFile() => Resources.LoadText(PlatformFileResourcePath) is not { } text
        ? MissingPlatformFile
        : int.TryParse(text, out var number) ? number : Unknown;

    public static string GetPlatformName(int platform) =>
        Names.FirstOrDefault(known => known.Number == platform).Name ?? nameof(Unknown);

    // Nothing here calls what follows.

    public static IEnumerable<int> AllPlatforms => Names.Select(platform => platform.Number);
}
