namespace Tervani.Revenue;

/// <summary>Lets a channel hear only of players who came from certain sources.</summary>
/// <param name="keyPrefix">How the remote keys of its two lists begin.</param>
/// <param name="checkName">What its lines in the log are called.</param>
sealed class SourceFilter(string keyPrefix, string checkName)
{
    string[] whitelist = [], blacklist = [];

    public void Read(IReadOnlyDictionary<string, string>? remote) => (whitelist, blacklist) =
        (remote.ListAt($"{keyPrefix}_REVENUE_WHITELIST"), remote.ListAt($"{keyPrefix}_REVENUE_BLACKLIST"));

    /// <summary>An empty white list lets everybody through who is not on the black one.</summary>
    public bool LetsPlayerPass()
    {
        var source = Preferences.GetString(BasicAnalyticsTracking.AdSourceKey, "unknown");
        var passes = !blacklist.Contains(source) && (whitelist is [] || whitelist.Contains(source));
        Log.Info($"{nameof(AdImpressionTracking)} :: {checkName} :: source=>{source} :: isWhitelisted=>{passes}");
        return passes;
    }
}
