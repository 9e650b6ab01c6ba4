namespace Sunmerra.Hub;

/// <summary>Opens the jobs screen for a caller that does not hold it.</summary>
public static class JobsUI
{
    /// <inheritdoc cref="JobsPanelController.Open"/>
    public static void Open(OpenSkills openSkills)
    {
        if (JobsPanelController.Instance is { } screen)
            screen.Open(openSkills);
        else
            Log.Warning("JobsPanelController not found in scene. Add pnlJobs to MainMenuCanvas.");
    }
}
