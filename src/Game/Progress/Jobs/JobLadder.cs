namespace Sunmerra.Progress;

/// <summary>The airlines in the order in which a career climbs them.</summary>
sealed class JobLadder(IEnumerable<AirlineRequirementObject> airlines)
{
    readonly List<AirlineRequirementObject> rungs =
    [
        .. airlines
            .OrderBy(airline => airline.RequiredCharacterLevel)
            .ThenBy(airline => airline.AdvertisedSalary)
            .ThenBy(airline => airline.CompanyDisplayName, StringComparer.Ordinal),
    ];

    public IReadOnlyList<AirlineRequirementObject> Rungs => rungs;

    public AirlineRequirementObject? Find(AirlineCompanies company) => rungs.ElementAtOrDefault(RungOf(company));

    /// <summary>Whether an employer is the required airline or stands above it.</summary>
    public bool Reaches(AirlineCompanies employer, AirlineCompanies required) =>
        RungOf(required) is var rung and >= 0 && RungOf(employer) >= rung;

    /// <summary>An employer and all above it.</summary>
    public IEnumerable<AirlineRequirementObject> From(AirlineCompanies employer) => rungs.Skip(RungOf(employer));

    /// <summary>The airlines that a player of this level may apply to.</summary>
    public IEnumerable<AirlineRequirementObject> OpenAt(int level) =>
        rungs.Where(airline => airline.RequiredCharacterLevel <= level);

    int RungOf(AirlineCompanies company) => rungs.FindIndex(airline => airline.CurrentAirline == company);
}
