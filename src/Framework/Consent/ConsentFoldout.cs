/*
 * Builds the tester's panel for consent: buttons that start an ask or open the management screen,
 * and two foldable sections of text. FillContent creates the report, the label and the sections,
 * then listens to the service until the panel is destroyed. Each refresh clears a section and
 * writes anew what ConsentReport says at that moment. Service events, finished operations and the
 * location lookup lead to RefreshExpanded, which redraws only what is open.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Consent;

/// <summary>Lets a tester ask for consent again, and see the decisions and how the service is set up.</summary>
public sealed class ConsentFoldout : ITesterGUIFoldout
{
    ConsentReport report = null!;
    IElementFactory consents = null!, diagnostics = null!;
    Label lastRefreshLabel = null!;

    public string Name => "Consent";

    static DateTime Now => Clock.UtcNow.ToLocalTime();

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<IConsentService>() is not { } service)
        {
            factory.AddLabel("IConsentService not available.");
            return;
        }
        report = new ConsentReport(service);
        AddButtons(factory, service);
        lastRefreshLabel = factory.AddLabel("").WithClass("opacity=0.8");
        consents = AddSection(factory, "Consents", "Press 'Open / refresh consents list' to load.", RefreshConsents);
        diagnostics = AddSection(factory, "Diagnostics", "Expand to view service diagnostics.", RefreshDiagnostics);

        service.ConsentStatusChanged += OnStatusChanged;
        service.AskForConsentFailed += OnAskFailed;
        // The service holds on to these handlers, so without this it would go on calling a panel
        // that is gone.
        factory.Destroyed += () =>
        {
            service.ConsentStatusChanged -= OnStatusChanged;
            service.AskForConsentFailed -= OnAskFailed;
        };
        // Locate may finish without ever yielding and then refresh at once, so the label and both
        // sections have to exist by now.
        Locate().Forget();
        RefreshDiagnostics();
    }

    static IElementFactory AddSection(IElementFactory factory, string name, string hint, Action refresh)
    {
        var section = factory.AddSubFactory(name);
        section.AddLabel(hint);
        section.Foldout!.Changed += isOpen =>
        {
            if (isOpen) refresh();
        };
        return section;
    }

    static void Fill(IElementFactory section, IEnumerable<ConsentReport.Chapter> chapters)
    {
        section.Clear();
        foreach (var (header, lines) in chapters)
        {
            section.AddLabel(header).WithClass("font=bold pad=0,10,0,0");
            foreach (var line in lines) section.AddLabel(line);
        }
    }

    void AddButtons(IElementFactory factory, IConsentService service)
    {
        factory.AddButton("Ask for consent (Legal)", () =>
        {
            // An old error would otherwise stay in the report after an ask that went well.
            report.LastAskFailed = null;
            Run("AskForConsentAsync(Legal)", service.AskForConsentAsync(ConsentType.Legal)).Forget();
        });
        factory.AddButton("Open consent management",
            () => Run("OpenConsentManagementAsync", service.OpenConsentManagementAsync()).Forget());
        factory.AddButton("Open / refresh consents list", () =>
        {
            if (consents.IsExpanded) RefreshConsents();
            consents.IsExpanded = true;
            RefreshDiagnostics();
        });
        factory.AddButton("Copy Legal list", CopyLegalList);
    }

    async Task Run(string name, Task operation)
    {
        // Only a thrown failure shows up here. An error inside the result is dropped by this
        // await; for an ask it has already come through OnAskFailed.
        try
        {
            await operation;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            report.LastAskFailed = (failure.InnerException ?? failure).Message;
            Log.Error($"[ConsentFoldout] {name} failed: {report.LastAskFailed}");
        }
        RefreshExpanded();
    }

    async Task Locate()
    {
        report.Location = await UsercentricsLocalization.GetCountryAndRegion();
        RefreshExpanded();
    }

    void CopyLegalList()
    {
        if (!consents.IsExpanded)
        {
            lastRefreshLabel.Text = "Expand 'Consents' first to copy the Legal list.";
            return;
        }
        // The refresh writes to the same label, so it has to come before the "Copied" message.
        RefreshConsents();
        Clipboard.Text = report.LegalList(Now);
        lastRefreshLabel.Text = $"Copied Legal list: {Now:HH:mm:ss}";
    }

    /// <summary>
    /// Comes once for each decision but the age, so three legal decisions redraw the open sections
    /// three times. A new age shows at the refresh that ends Run.
    /// </summary>
    void OnStatusChanged(ConsentType type, string? service, ConsentStatus status) => RefreshExpanded();

    void OnAskFailed(string error)
    {
        report.LastAskFailed = error;
        RefreshExpanded();
    }

    /// <summary>An answer may come after the overlay has closed.</summary>
    void RefreshExpanded()
    {
        if (!lastRefreshLabel.IsAlive()) return;
        if (consents.IsExpanded) RefreshConsents();
        if (diagnostics.IsExpanded) RefreshDiagnostics();
    }

    void RefreshConsents()
    {
        Fill(consents, report.Consents());
        lastRefreshLabel.Text = $"Last refresh: {Now:HH:mm:ss}";
    }

    void RefreshDiagnostics() => Fill(diagnostics, report.Diagnostics());
}
