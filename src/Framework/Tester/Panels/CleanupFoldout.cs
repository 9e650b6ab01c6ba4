/*
 * Adds the buttons for these actions; filling the panel only registers the handlers, and nothing
 * is wiped or ended until one of them runs.
 */
using Tervani.Native;

namespace Tervani.Tester;

/// <summary>Wipes what the app has stored, crashes it, quits it, or starts the framework anew.</summary>
public sealed class CleanupFoldout : ITesterGUIFoldout
{
    public string Name => "Cleanup";

    public void FillContent(IElementFactory factory)
    {
        string folder = World.Current.DataFolder;
        factory.AddLabel(folder).WithClass(UIStyles.DimText).Plain = true;
        factory.AddConfirmation("Clear Persistent Data Path", () => factory.LogResult(OwnFiles.Erase()
            ? $"Deleted the game's files in {folder}, recursively"
            : $"Some of the game's files in {folder} could not be deleted"));
        factory.AddConfirmation("Clear Player Prefs", () =>
        {
            Preferences.DeleteAll();
            factory.LogResult("Deleted all player prefs");
        });
        factory.AddConfirmation("CrashTest", () =>
        {
            // Logged before the crash, since code after it may never run.
            factory.LogResult("Starting crash test (Android only)");
            TestCrash.Provoke();
        });
        factory.AddConfirmation("Quit", World.Current.Quit);
        factory.AddButton("Core Reinit", () =>
        {
            Engine.Log.Info("Re-initializing Core");
            // Initialize is handed over as a callback instead of being called on the next line, so
            // that it starts when Deinitialize invokes it and not while the teardown may still be
            // under way.
            Core.Deinitialize(() => Core.Initialize());
        });
    }
}
