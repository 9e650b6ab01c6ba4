namespace Platform.Vendors;

/// <summary>What the consent platform asks about, and of whom it may ask at all.</summary>
[Authored]
public sealed class ConsentCatalogue : Asset
{
    public static ConsentCatalogue Current => Content.Asset<ConsentCatalogue>(nameof(ConsentCatalogue));

    /// <summary>The rule set that holds until the platform is told of another.</summary>
    public string DefaultRuleSet { get; set; } = "";

    /// <summary>The rule sets under which the player may choose. Under any other, everything is refused.</summary>
    public List<string> OpenRuleSets { get; set; } = [];

    /// <summary>The real second of the run before which nothing is asked, so that the logo is seen first.</summary>
    public float EarliestQuestion { get; set; }

    public List<DataService> Services { get; set; } = [];

    /// <summary>How long a question that is ready now has to wait.</summary>
    public float SecondsUntilAsking() => Math.Max(0, EarliestQuestion - Clock.RealTime);

    /// <summary>The same answer for every service.</summary>
    public Dictionary<string, bool> AllAnswered(bool isAccepted) =>
        Services.ToDictionary(service => service.Id, _ => isAccepted);
}

/// <summary>One partner that would process the player's data, and its switch in the privacy settings.</summary>
[Authored]
public sealed class DataService
{
    /// <summary>The id under which the framework asks for it.</summary>
    public string Id { get; set; } = "";

    public string Title { get; set; } = "";

    /// <summary>Who would be told what, in one line.</summary>
    public string Purpose { get; set; } = "";

    public string Icon { get; set; } = "";

    /// <summary>The class that colours its icon's tile.</summary>
    public string Tile { get; set; } = "blue";
}
