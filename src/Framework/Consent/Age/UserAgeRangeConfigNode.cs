namespace Tervani.Consent;

/// <summary>How somebody counts who gives no age.</summary>
public enum NonStrictAgeResultTreatment { TreatAsUnderRequiredAge, TreatAsGeneralAudience }

/// <summary>A place whose law wants an age known.</summary>
public sealed class UserAgeRangeRegulation
{
    public string? countryCode;

    /// <summary>As the consent platform writes it, such as "USTX"; empty for the whole country.</summary>
    public string? regionCode = "";

    public int requiredAge;
    public NonStrictAgeResultTreatment nonStrictAgeResultTreatment;
}

/// <summary>Where the age is asked for.</summary>
public sealed class UserAgeRangeConfigNode : ConfigNode
{
    public const string ConfigKey = nameof(UserAgeRangeConfigNode);

    /// <summary>Whether the rules keep their authored order; if not, <see cref="Validate"/> sorts them.</summary>
    public bool usePredefinedSetup = true;

    public bool useFakeAgeSignalsManager;

    /// <summary>The first that fits applies.</summary>
    public List<UserAgeRangeRegulation> regulations =
    [
        new() { countryCode = "BR", requiredAge = 18 },
        new()
        {
            countryCode = "US", regionCode = "USTX", requiredAge = 13,
            nonStrictAgeResultTreatment = NonStrictAgeResultTreatment.TreatAsGeneralAudience,
        },
    ];

    public override string Key => ConfigKey;

    public UserAgeRangeRegulation? FindRegulation(string? country, string? region)
    {
        if (string.IsNullOrEmpty(country)) return null;
        var (countryCode, regionCode) = (country.ToUpperInvariant(), region?.ToUpperInvariant());
        return regulations.Find(rule => rule?.countryCode == countryCode
            && (string.IsNullOrEmpty(rule.regionCode) || rule.regionCode == regionCode));
    }

    public override bool Validate()
    {
        regulations.RemoveAll(rule => string.IsNullOrWhiteSpace(rule?.countryCode));
        foreach (var rule in regulations)
        {
            rule.countryCode = rule.countryCode!.Trim().ToUpperInvariant();
            if (!string.IsNullOrWhiteSpace(rule.regionCode))
                rule.regionCode = rule.regionCode.Trim().ToUpperInvariant();
        }
        if (!usePredefinedSetup)
        {
            regulations =
            [
                .. regulations.OrderBy(rule => rule.countryCode, StringComparer.Ordinal)
                    .ThenBy(rule => string.IsNullOrWhiteSpace(rule.regionCode))
                    .ThenBy(rule => rule.regionCode, StringComparer.Ordinal),
            ];
        }
        return base.Validate();
    }
}
