/*
 * Holds the decisions of the current run and answers questions about them. Initialize reads the
 * configuration, builds the views from it and starts the automatic ask without waiting for its
 * end, so callers can meet the service while nothing is decided. Results come in through
 * ApplyConsentChange, which stores them and raises the events. The query methods read what it
 * stored, but the status of the advertising identifier is worked out at each call.
 */
namespace Tervani.Consent;

/// <summary>
/// Asks the configured views at every start and publishes their answers. It stores nothing: whether the player sees a
/// dialog is up to each view's platform.
/// </summary>
[RequiredServices]
public sealed partial class ConsentService : CoreService, IConsentService
{
    /// <summary>
    /// By service id. A later decision for the same id replaces the earlier one, and one without an
    /// id is not stored here.
    /// </summary>
    readonly Dictionary<string, Consent> consents = [];

    /// <summary>By exact value: the error of a view for two types at once counts for neither.</summary>
    readonly HashSet<ConsentType> asked = [];

    Consent ageComplianceConsent = new(ConsentType.AgeCompliance, ConsentStatus.Unknown);

    public event Action<ConsentType>? ConsentChanged;

    public event Action<ConsentType, string?, ConsentStatus>? ConsentStatusChanged;

    public event Action<string>? AskForConsentFailed;

    internal List<ConsentTypeViewConfiguration> Configurations { get; private set; } = [];

    internal List<ConsentViewInfo> ConsentViewInfos { get; private set; } = [];

    internal ConsentType SupportedConsentTypes => Union(ConsentViewInfos.Select(view => view.ConsentType));

    public IReadOnlyCollection<Consent> GetConsents(ConsentType consentType)
    {
        // Takes one type at a time: a combination such as All (7), or None, matches no case and
        // gives an empty list.
        switch (consentType)
        {
            case ConsentType.Legal: return [.. consents.Values.Where(consent => consent.Type == ConsentType.Legal)];
            case ConsentType.AdvertisingIdentifier: return [new Consent(consentType, AdvertisingIdentifierStatus())];
            case ConsentType.AgeCompliance: return [ageComplianceConsent];
            default:
                Log.Warning("ConsentService GetConsents invalid 'consentType'. GetConsents method does not support "
                    + "'consentType' parameter in form of bitmask.");
                return [];
        }
    }

    public ConsentStatus GetConsentStatus(string serviceIdentifier) =>
        consents.GetValueOrDefault(serviceIdentifier).Status;

    /// <summary>
    /// For Legal | AgeCompliance (5) both must be in the set, and AdvertisingIdentifier is passed
    /// over. None is ruled out first, because with nothing to check the test would come out true.
    /// </summary>
    public bool DidAskForConsent(ConsentType consentType) => consentType != ConsentType.None
        && ConsentViewInfo.ConsentPriority.All(single => !consentType.HasFlag(single) || asked.Contains(single));

    protected override void Initialize()
    {
        if (!Core.Config.ContainsKey(ConsentConfigNode.ConfigKey))
        {
            Log.Error("'ConsentConfigNode' is not set up. This is required for ConsentService to work.");
            return;
        }
        var node = Core.Config.GetConfigNode<ConsentConfigNode>(ConsentConfigNode.ConfigKey);
        Configurations = node.consentTypeViewConfigurations ?? [];
        ConsentViewInfos = ConsentViewInfo.CreateViewsInfos(Configurations);
        Log.Info(() => $"ConsentService CreateViewsInfos supportedConsentTypes={SupportedConsentTypes} views="
            + (ConsentViewInfos.Count > 0 ? string.Join(", ", ConsentViewInfos) : "none"));
        AskForConsentAutomatically().Forget();
    }

    protected override void Deinitialize()
    {
        // A new list, instead of clearing the old one, lets a round that is still going finish its
        // loop: changing a list while it is enumerated throws.
        ConsentViewInfos = [];
        asked.Clear();
    }

    static ConsentType Union(IEnumerable<ConsentType> types) =>
        types.Aggregate(ConsentType.None, (all, type) => all | type);

    ConsentStatus AdvertisingIdentifierStatus()
    {
        // The order decides: without a view for exactly this type the status is Unavailable, then
        // a child is denied whatever the advertising service says, and only then does its cached
        // status count.
        if (!Configurations.Exists(entry => entry is { consentType: ConsentType.AdvertisingIdentifier, HasView: true }))
            return ConsentStatus.Unavailable;
        if (ageComplianceConsent.Status == ConsentStatus.Denied) return ConsentStatus.Denied;
        return Core.GetService<IAdvertisingIdService>()?.GetCachedConsentStatus() ?? ConsentStatus.Unknown;
    }

    /// <summary>A listener that fails must not leave those behind it waiting for the rest of the run.</summary>
    void ApplyConsentChange(IReadOnlyList<Consent> decisions)
    {
        foreach (var decision in decisions)
        {
            asked.Add(decision.Type);
            if (decision.Type == ConsentType.AgeCompliance)
            {
                ageComplianceConsent = decision;
                Log.Info("ConsentService ApplyConsentChange updated AgeCompliance consent. "
                    + $"status={decision.Status} contextFlags={decision.ContextFlags}");
                continue;
            }
            if (decision.ServiceIdentifier is { Length: > 0 } service) consents[service] = decision;
            // Raised while later decisions of the same result are still to be stored, so a
            // listener that needs them all has to use ConsentChanged.
            foreach (var listener in Delegate.EnumerateInvocationList(ConsentStatusChanged))
                Engine.Log.Guard(() => listener(decision.Type, decision.ServiceIdentifier, decision.Status));
        }
        // One age and three legal decisions raise ConsentChanged twice, once for each type, after
        // ConsentStatusChanged has come three times.
        foreach (var type in decisions.Select(decision => decision.Type).Distinct())
        {
            foreach (var listener in Delegate.EnumerateInvocationList(ConsentChanged))
                Engine.Log.Guard(() => listener(type));
        }
    }
}
