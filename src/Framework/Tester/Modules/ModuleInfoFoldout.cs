/*
 * Lists each module with a copiable version, and on request marks the rows with the verdicts of
 * the installer service. FillContent builds the rows and remembers them in boxes by module id;
 * Check sends the modules off, then looks up the row for each entry and passes it to Mark. A row
 * leaves the map when its verdict arrives, so FillContent has to run before Check has anything to
 * mark.
 */
using System.Text;
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Lists the framework's modules with their versions, and asks the publisher which are out of date.</summary>
public sealed class ModuleInfoFoldout : ITesterGUIFoldout
{
    const int NoKnownIssues = 0, WeeksWorthTelling = 5;
    const float DimmedOpacity = 0.6f, SecondsBetweenEntries = 0.012f;

    /// <summary>
    /// The rows still without a verdict, by module id.
    /// </summary>
    readonly Dictionary<string, ValueBox> boxes = [];

    public string Name => "Core Module Versions";

    public void FillContent(IElementFactory factory)
    {
        var modules = CoreModuleInfo.ModulesSorted.ToList();
        var list = new StringBuilder("Core Module Versions:\n");
        // The text is put together at the click, by which time the loop below has completed the
        // list.
        factory.AddButton("Copy versions to clipboard", () =>
        {
            Clipboard.Text = list.ToString();
            Engine.Log.Info("Module versions Copied to clipboard:\n");
        });
        // Created without an action because the handler needs the button itself, for its text and
        // lifetime.
        var check = factory.AddButton("Check online for updates", null);
        check.Clicked.Add(() => Check(factory, check, modules).Forget());
        foreach (var module in modules)
        {
            string version = module.IsPublicStream ? $"{module.Version}" : $"{module.Version} / {module.Stream}";
            list.Append($"{module.displayName} : {version}\n");
            boxes[module.id] = factory.AddCopiableValue(module.displayName, $"{module.id} {version}");
        }
    }

    static void Mark(IElementFactory factory, ValueBox box, CoreModuleDataWithStatus entry)
    {
        box.ValueLabel.IsDisplayed = false;
        // A module without known issues is dimmed and shrunk to one line, so that the troubled
        // ones stand out.
        if (entry.status == NoKnownIssues)
        {
            box.CopyButton?.IsDisplayed = false;
            box.Title.Text += $" [{entry.currentVersion}] (No known major issues)";
            (box.Title.Color, box.Opacity) = (UIStyles.NormalColor, DimmedOpacity);
            box.SetClass($"{UIStyles.SmallText} pad=10,2");
        }
        else
        {
            var details = factory.AddLabelTo(entry.statusDetails, box).WithClass("exception");
            (details.Plain, details.Color) = (true, entry.status switch
            {
                1 or 2 => UIStyles.WarningColor,
                3 => UIStyles.ErrorColor,
                _ => UIStyles.NormalColor,
            });
        }

        // The count alone decides this line, so a module without known issues can still be shown
        // as behind.
        if (entry.newerPublicVersionsCount < 1)
            return;
        // Whole weeks, rounded down: 40 days between the releases make 5 and are mentioned, 34
        // make 4 and are not.
        int weeks = (entry.latestNewerPublicVersionReleaseDate - entry.currentVersionReleaseDate).Days / 7;
        string age = weeks >= WeeksWorthTelling ? $" ({weeks} weeks older than newest) " : "";
        factory.AddLabelTo($"Module is {entry.newerPublicVersionsCount} versions behind{age}", box);
    }

    async Task Check(IElementFactory factory, Button button, List<CoreModuleData> modules)
    {
        button.Text = "Awaiting response....";
        try
        {
            // Null means an answer that could not be used. The button stays visible, so the user
            // can try again.
            if (await VersionChecker.CheckModules(modules, button.Lifetime) is not { } entries)
            {
                button.Text = "No response";
                Log.Error("No response from installer backend.");
                return;
            }
            foreach (var entry in entries)
            {
                // Taken from the map, so that the answer to a second click does not mark a box twice.
                if (entry?.moduleId is not { } id || !boxes.Remove(id, out var box))
                    continue;
                // Caught for each entry, so that a bad one does not stop the rest. Its row has
                // already left the map and is not marked on a later try.
                try { Mark(factory, box, entry); }
                catch (Exception failure)
                {
                    Log.ErrorFormat(
                        "[TesterGUI:ModuleInfoFoldout] Exception when processing module status {0}", failure);
                }
                // A short pause after each marked row spreads the work out; entries skipped above
                // do not wait.
                await Wait.RealSeconds(SecondsBetweenEntries, button.Lifetime);
            }
            button.IsDisplayed = false;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            button.Text = "Exception while getting response.";
        }
    }
}
