namespace Tervani.CrossPromo;

/// <summary>Turns an ad's tracking addresses into those that are called.</summary>
public interface ITrackingEvents
{
    List<string?> Clicks { get; }

    List<string?> Impressions { get; }

    /// <summary>A new list, with the macros replaced and the parameters appended.</summary>
    List<string?> ProcessUrls(List<string?>? urls);

    void AddParameter(string key, string? value);
}
