/*
 * Builds the tester's panel for remote values. FillContent lays it out once; afterwards Show
 * redraws the list, both when the service announces an update and when the fetch button gets its
 * values. The override section reads the live config node, and its toggle only stores the flag, so
 * the labels below it keep the state from when the panel was filled.
 */
using Tervani.Tester;

namespace Tervani.Remote;

/// <summary>Lists the remote values, fetches them on demand, and switches the local overrides on or off.</summary>
public sealed class FirebaseRemoteConfigFoldout : ITesterGUIFoldout
{
    const string ValuesTitle = "Remote Values";

    public string Name => "Firebase Remote Config";

    static FirebaseRemoteConfigConfigNode Node => FirebaseRemoteConfigConfigNode.Live;

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<IFirebaseRemoteConfigService>() is not { } service)
        {
            factory.AddLabel("Firebase remote config service not available.");
            return;
        }
        var list = factory.AddSubFactory(ValuesTitle);
        list.AddLabel("No values received (Please fetch).");
        service.RemoteConfigUpdated += OnUpdated;
        // The service can outlive the panel, so the handler has to go when the panel does.
        factory.Destroyed += () => service.RemoteConfigUpdated -= OnUpdated;
        factory.AddButton("Fetch Remote Config", () => Fetch(service, factory, list));
        AddOverrides(factory);

        void OnUpdated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> keys) => Show(values, list);
    }

    static void Fetch(IRemoteValues service, IElementFactory factory, IElementFactory list)
    {
        // Empties the list first, so that values from an earlier fetch are not taken for the new
        // answer.
        Show(new Dictionary<string, string>(), list);
        service.FetchRemoteConfig(
            values =>
            {
                Log.Info($"[FirebaseRemoteConfigFoldout] Config Received with {values.Count} values");
                // The answer may come after the panel was closed, when there is nothing left to
                // draw on.
                if (list.Content.IsAlive()) Show(values, list);
            },
            () =>
            {
                Log.Info("[FirebaseRemoteConfigFoldout] Fetch failed");
                if (factory.Content.IsAlive()) factory.AddLabel("Fetch failed.");
            });
    }

    static void Show(IReadOnlyDictionary<string, string> values, IElementFactory list)
    {
        list.Clear();
        list.Text = $"{ValuesTitle} ({values.Count})";
        foreach (var (key, value) in values.OrderBy(entry => entry.Key, StringComparer.OrdinalIgnoreCase))
        {
            // One flag for each override with exactly this key, true if it applies now. Two
            // overrides for one key, one enabled and one not, give the value both marks while
            // overrides are on.
            var inUse = Node.overrideValues.Where(pair => pair.key == key)
                .Select(pair => pair.enabled && Node.UseOverrideValues).ToList();
            list.AddValueLabel(key, value
                + (inUse.Contains(true) ? " [Override]" : "") + (inUse.Contains(false) ? " [Override Available]" : ""));
        }
    }

    static void AddOverrides(IElementFactory factory)
    {
        var overrides = Node.overrideValues.FindAll(pair => pair.Enabled);
        if (overrides.Count == 0) return;

        // Created before the toggle, whose callback shows it, but added after it, so that it
        // stands below.
        var restart = factory.GetButton("Restart App to apply changes", World.Current.Quit);
        restart.IsDisplayed = false;
        factory.AddToggle($"Use {overrides.Count} overrides", Node.UseOverrideValues,
            isOn => (restart.IsDisplayed, Node.UseOverrideValues) = (true, isOn));
        factory.Add(restart);
        if (!Node.UseOverrideValues)
        {
            // UseOverrideValues needs both the node's own switch and the stored flag. If the
            // node's switch is off, the toggle cannot turn the overrides on, hence the different
            // label.
            factory.AddLabel(Node.useOverrideValues
                ? "Use the toggle to enable overrides for this install."
                : "Overrides are disabled globally.");
            return;
        }
        factory.AddLabel("Used value overrides:");
        var box = factory.AddRoundedBox();
        foreach (var pair in overrides) factory.AddLabelTo(pair.ToString(), box);
    }
}
