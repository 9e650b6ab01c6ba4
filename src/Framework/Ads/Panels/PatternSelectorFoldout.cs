/*
 * Draws the state of each pattern selector in PatternSelectorBase.ParameterDict and redraws all of
 * it when that dictionary reports an update. DrawPatterns clears the panel, then makes a section
 * for each ad unit with its parameters and players. Sections are new after each redraw, so
 * openSections carries over which ones were open. The buttons act on the live players and the
 * purchase tracking, not on copies for the test.
 */
using Tervani.Revenue;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Shows each format's patterns and whose turn it is, and makes a payer of the tester.</summary>
public sealed class PatternSelectorFoldout : ITesterGUIFoldout
{
    const double SimulatedRevenue = 2;

    /// <summary>
    /// Names of the ad units whose sections are open, kept here because this object outlives a
    /// redraw.
    /// </summary>
    readonly HashSet<string> openSections = [];

    public string Name => "Pattern Selector";

    public void FillContent(IElementFactory factory)
    {
        // The event is static and would hold a closed panel for good, so the handler goes when the
        // panel is destroyed.
        PatternSelectorBase.ParameterDictUpdated += Redraw;
        factory.Destroyed += () => PatternSelectorBase.ParameterDictUpdated -= Redraw;
        Redraw();

        void Redraw() => DrawPatterns(factory);
    }

    static void DrawParameters(IElementFactory section, IPatternParameterProvider parameters)
    {
        section.AddValueLabel("Timeout", $"{parameters.TimeoutMs}ms");
        section.AddValueLabel("Current Pattern Player", $"{parameters.CurrentPlayer?.Name} pattern");
        section.AddValueLabel("DefaultPattern", parameters.DefaultPatternString);
        section.AddValueLabel("Payer Pattern Mechanism On", $"{parameters.PayerPatternOn}");
        section.AddValueLabel("Is Paying user", $"{parameters.DidUserBuySomething}");
        if (parameters.PayerPatternOn) section.AddValueLabel("Payer Pattern", parameters.PayerPatternString);
        section.AddValueLabel("Ecpm Mechanism On", $"{parameters.EcpmOn}");
        if (parameters.EcpmOn) section.AddValueLabel("Ecpm threshold", $"{(float)parameters.EcpmThreshold}");
        section.AddValueLabel("Persistence across sessions", $"{parameters.PersistData}");

        // There are no players until the parameters are loaded, and the payer's is drawn only
        // while its mechanism is on.
        if (parameters.DefaultPatternPlayer is { } usual) DrawPlayer(usual, parameters.DefaultPatternString);
        if (parameters is { PayerPatternOn: true, PayerPatternPlayer: { } payer })
            DrawPlayer(payer, parameters.PayerPatternString);

        void DrawPlayer(IPatternPlayer<PatternEntry> player, string pattern)
        {
            var position = section.AddLabel(Describe(player, pattern, player == parameters.CurrentPlayer));
            section.AddButton("Advance Player", () =>
            {
                // This is a real step: with a ParametersLoader behind it, the payer's new index
                // also goes to the preferences. The label is rewritten here, as the step alone
                // does not redraw it.
                player.AdvanceStep();
                position.Text = Describe(player, pattern, player == parameters.CurrentPlayer);
            });
        }
    }

    static string Describe(IPatternPlayer<PatternEntry> player, string pattern, bool isCurrent)
    {
        // Square brackets around the title mark the player that the last selection used.
        var title = isCurrent ? $"[Pattern {player.Name}]" : $"Pattern {player.Name}";
        // Marks the letter at the player's index: for "mmc" and index 2 the row reads "m m [c]",
        // with the c in colour.
        var letters = pattern.Select((letter, index) =>
            index == player.Index ? $"[<color=mint-light>{letter}</color>] " : $"{letter} ");
        return $"{title} Index: {player.Index} loop: {player.Loop} \n{string.Concat(letters)} {player.CurrentStep}";
    }

    void DrawPatterns(IElementFactory factory)
    {
        factory.Clear();
        // Returns before the payer buttons, so they appear only once some pattern is listed.
        if (PatternSelectorBase.ParameterDict.Count == 0)
        {
            factory.AddLabel("No patterns loaded");
            factory.AddLabel(
                "This can happen when no ad units were prepared (list populates when an ad unit starts to load.");
            return;
        }

        factory.AddLabel("Loaded Patterns:");
        foreach (var parameters in PatternSelectorBase.ParameterDict.Values)
            DrawParameters(AddSection(factory, parameters.AdUnit), parameters);
        if (Core.GetService<BusinessLogicService>() is { } revenue) AddPayerButtons(factory, revenue);
    }

    /// <summary>Every ad redraws the panel, so a section has to remember that it was open.</summary>
    IElementFactory AddSection(IElementFactory factory, string name)
    {
        var section = factory.AddSubFactory(name);
        section.IsExpanded = openSections.Contains(name);
        // The discard is there because C# does not take a conditional expression as a statement by
        // itself.
        section.Foldout!.Changed += isOpen => _ = isOpen ? openSections.Add(name) : openSections.Remove(name);
        return section;
    }

    void AddPayerButtons(IElementFactory factory, BusinessLogicService revenue)
    {
        factory.AddLabel("Simulate payer");
        factory.AddButton("Simulate Purchase", () =>
        {
            revenue.TrackCustomPurchase(SimulatedRevenue, "TEST", "TEST_simulated_purchase");
            factory.LogResult($"This user has just spent {SimulatedRevenue}usd");
        });
        factory.AddButton("Clear Purchase Status", () =>
        {
            revenue.IapRevenueTracking?.ClearPurchaseStatus();
            // Drawn again at once so that the sections show the purchase state after clearing. The
            // message follows because drawing starts by emptying the panel.
            DrawPatterns(factory);
            factory.LogResult("Paying user flag cleared.");
        });
    }
}
