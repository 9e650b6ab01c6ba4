namespace Tervani.Revenue;

/// <summary>A total of US dollars that lasts from run to run.</summary>
public sealed class LifetimeRevenue(string prefsKey)
{
    public double Revenue { get; private set; } = RemoteText.ToNumber(Preferences.GetString(prefsKey)) ?? 0;

    public void Increase(double revenue)
    {
        Revenue += revenue;
        SaveLifetimeRevenue();
    }

    public void SaveLifetimeRevenue() => Preferences.SetString(prefsKey, $"{Revenue}");
}
