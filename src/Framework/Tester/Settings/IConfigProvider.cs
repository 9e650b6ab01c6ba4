namespace Tervani.Tester;

/// <summary>The overlay's settings, section by section.</summary>
public interface IConfigProvider
{
    DisplayConfiguration DisplayConfiguration { get; }
    FPSCounterSettings FpsCounterSettings { get; }
    GeneralConfiguration GeneralConfiguration { get; }
    LauncherConfiguration LauncherConfiguration { get; }
    ConsoleConfiguration ConsoleConfiguration { get; }
    FoldoutVisibility EnabledStatusConfiguration { get; }

    /// <summary>The older spelling of <see cref="FpsCounterSettings"/>.</summary>
    FPSCounterSettings FPSCounterSettings => FpsCounterSettings;
}
