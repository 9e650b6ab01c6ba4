/*
 * Turns the state of a consent service and the Usercentrics settings into lines of text. Consents
 * and Diagnostics each return the chapters for one section of the panel, and LegalList returns one
 * text for the clipboard. Decisions are read from the service anew for each report, while the map
 * of service names is loaded at first use and kept. Location and LastAskFailed are set from
 * outside, and the next report picks them up.
 */
namespace Tervani.Consent;

/// <summary>The words of the <see cref="ConsentFoldout"/>.</summary>
sealed class ConsentReport(IConsentService service)
{
    const string ServiceMapResourcePath = "TesterGUIFoldouts/consent_service";
    const string Nothing = "—";

    /// <summary>Null while it is being asked for.</summary>
    public UsercentricsLocalizationResult? Location { get; set; }

    public string? LastAskFailed { get; set; }

    /// <summary>
    /// Kept even if it came out empty, so a missing map is warned about once per report.
    /// </summary>
    Dictionary<string, string> ServiceNameById => field ??= LoadServiceNames();

    Consent Age => service.FirstOf(ConsentType.AgeCompliance);

    /// <summary>
    /// Each read asks the service again and sorts a new list. Decisions without an id come first,
    /// since null sorts before any text.
    /// </summary>
    List<Consent> Legal =>
    [
        .. service.GetConsents(ConsentType.Legal)
            .OrderBy(consent => consent.ServiceIdentifier, StringComparer.OrdinalIgnoreCase),
    ];

    public Chapter[] Consents() =>
    [
        new("Summary",
        [
            $"Legal consents: {Legal.Count}",
            $"Age Compliance: {StatusOf(Age)}",
            "Advertising Identifier: "
                + service.GetConsents(ConsentType.AdvertisingIdentifier).Select(StatusOf).FirstOrDefault(Nothing),
            $"Usercentrics country: {Place(withRegion: false)}",
            $"Usercentrics active ruleset: {ActiveRuleSet()}",
        ]),
        new("Legal: Service Name (Template ID)", LegalLines()),
    ];

    public Chapter[] Diagnostics()
    {
        // The first is null when some other class provides the service; the lines that need its
        // internals then say "n/a" instead of failing.
        var (own, node) = (service as ConsentService, UsercentricsConfigNode.Live);
        var views = own?.ConsentViewInfos.Select(view => $"- {view.ConsentType} => {view.ConsentViewType}");
        var entries = own?.Configurations.Select(entry => $"- {entry.consentType} | autoAsk="
            + $"{entry.askForConsentAutomatically} | view='{(entry.HasView ? entry.consentViewTypeName : "<empty>")}'");
        return
        [
            new("Service",
            [
                $"Implementation: {service.GetType()}",
                $"supportedConsentTypes: {own?.SupportedConsentTypes.ToString() ?? "n/a"}",
            ]),
            new("Asked flags", AskedFlags()),
            new("Usercentrics",
            [
                $"Location: {Place(withRegion: true)}", $"Active ruleset (best effort): {ActiveRuleSet()}",
                $"Default / legacy: {OrNothing(node.ruleSetId)}", $"General: {OrNothing(node.generalRuleSetId)}",
                $"Age restricted: {OrNothing(node.ageRestrictedRuleSetId)}",
                $"Alternative: {OrNothing(node.alternativeRuleSetId)}",
            ]),
            new("Configured views (consentViewInfos)", (views ?? []).DefaultIfEmpty("— n/a")),
            new("Config (consentTypeViewConfigurations)", (entries ?? []).DefaultIfEmpty("— n/a")),
        ];
    }

    /// <summary>The legal decisions as one text, and below them the ids that have no name.</summary>
    public string LegalList(DateTime now)
    {
        List<string> lines = [$"Legal consents ({Legal.Count}) @ {now:yyyy-MM-dd HH:mm:ss}", .. LegalLines()];
        // Ids are compared as IdOf gives them, so a decision without an id is listed under its
        // placeholder. An id that several decisions bear is listed once.
        var nameless = Legal.Select(IdOf).Where(id => !ServiceNameById.ContainsKey(id)).Distinct().ToList();
        if (nameless.Count > 0) lines.AddRange(["", "NOT PROVIDED ids:", .. nameless.Select(id => $"- {id}")]);
        return string.Join('\n', lines);
    }

    static string StatusOf(Consent consent) => $"{consent.Status} (contextFlags: {consent.ContextFlags})";

    static string IdOf(Consent consent) => consent.ServiceIdentifier ?? "<no-id>";

    static string OrNothing(string? text) => string.IsNullOrEmpty(text) ? Nothing : text;

    static Dictionary<string, string> LoadServiceNames()
    {
        var text = Resources.LoadText(ServiceMapResourcePath) ?? "";
        if (text.Length == 0)
            Log.Warning($"[ConsentFoldout] Service map not found or empty: Resources/{ServiceMapResourcePath}.map");

        var names = new Dictionary<string, string>();
        // Only the first bar splits a line: "a1|Maps | Tiles" gives the id "a1" and the name "Maps
        // | Tiles". Blank lines, lines that start with # and lines lacking either half are left
        // out, and of two lines with one id the later wins.
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries).Where(line => !line.StartsWith('#')))
            if (line.Split('|', 2, StringSplitOptions.TrimEntries) is [[_, ..] id, [_, ..] name]) names[id] = name;
        return names;
    }

    IEnumerable<string> LegalLines() => Legal
        .Select(consent => $"{ServiceNameById.GetValueOrDefault(IdOf(consent), "NOT PROVIDED")} ({IdOf(consent)}) => "
            + StatusOf(consent))
        .DefaultIfEmpty("— (no legal consents returned)");

    IEnumerable<string> AskedFlags()
    {
        foreach (var type in ConsentViewInfo.ConsentPriority)
            yield return $"DidAskForConsent({type}): {service.DidAskForConsent(type)}";
        if (!string.IsNullOrEmpty(LastAskFailed)) yield return $"Last AskForConsentFailed: {LastAskFailed}";
    }

    /// <summary>
    /// The order of the cases matters: an error wins over any codes, and a region is shown only if
    /// it is wanted and not empty. "DE" and "BY" give "DE / BY" with the region and "DE" without.
    /// </summary>
    string Place(bool withRegion) => Location switch
    {
        null => "loading...",
        { Error: [_, ..] error } => $"error ({error})",
        { RegionCode: [_, ..] region } place when withRegion => $"{place.CountryCode} / {region}",
        { } place => OrNothing(place.CountryCode),
    };

    /// <summary>
    /// Worked out from the age decision, not asked of the platform. While the age is open it names
    /// the default ruleset, or the age restricted one if no default is set.
    /// </summary>
    string ActiveRuleSet()
    {
        var node = UsercentricsConfigNode.Live;
        var pending = string.IsNullOrEmpty(node.ruleSetId) ? node.ageRestrictedRuleSetId : node.ruleSetId;
        return Age.Status switch
        {
            ConsentStatus.Denied => $"Age restricted ({OrNothing(node.ageRestrictedRuleSetId)})",
            ConsentStatus.Granted => $"General ({OrNothing(node.generalRuleSetId)})",
            _ => $"Default / pending age ({OrNothing(pending)})",
        };
    }

    /// <summary>A bold header and the lines under it.</summary>
    public sealed record Chapter(string Header, IEnumerable<string> Lines);
}
