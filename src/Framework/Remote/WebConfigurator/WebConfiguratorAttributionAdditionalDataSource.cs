/*
 * Gives attribution the short id of the player's variant as one "di" pair, or an empty list if
 * there is none. GetAdditionalDataAsync waits until the service has applied a diff, and
 * GetAdditionalDataAfterTimeout answers at once with whatever the configuration holds by then.
 */
using Tervani.Attribution;

namespace Tervani.Remote;

/// <summary>Tells attribution the player's variant of an experiment, as soon as the diff has been applied.</summary>
public sealed class WebConfiguratorAttributionAdditionalDataSource
    : IAttributionAdditionalDataSource, IAttributionAdditionalDataSourceWithTimeout
{
    const string Name = nameof(WebConfiguratorAttributionAdditionalDataSource);

    public bool Enabled => Core.RemoteConfigHandler
        is WebConfiguratorRemoteConfigHandler or WebConfiguratorAndFirebaseRemoteConfigHandler;

    public async Task<List<(string Key, string Value)>?> GetAdditionalDataAsync()
    {
        if (Core.GetService<WebConfiguratorService>() is not { } service)
        {
            Log.Warning($"{Name} Web Configurator service not found ");
            return [];
        }
        if (service.HasAppliedConfigDiff)
        {
            Log.Info($"{Name} config diff applied at start");
            return Pairs();
        }
        Log.Info($"{Name} waiting for config diff applied state");
        // A failed download ends the wait too, because both handlers then apply what is cached.
        await Wait.Until(() => service.HasAppliedConfigDiff, World.Current.Lifetime);
        return Pairs();
    }

    public List<(string Key, string Value)> GetAdditionalDataAfterTimeout()
    {
        // Attribution is told the present variant now, so a new experiment arriving afterwards is
        // refused; otherwise the player would switch to a variant that attribution never heard of.
        Core.GetService<WebConfiguratorService>()?.ScheduleNextExperimentDiffCancellation();
        return Pairs();
    }

    static List<(string, string)> Pairs()
    {
        var id = RemoteDiffConfigNode.Live.experimentDiffShortId;
        Log.Info(string.IsNullOrEmpty(id) ? $"{Name} di value is null or empty" : $"{Name} setting di to '{id}'");
        return string.IsNullOrEmpty(id) ? [] : [("di", id)];
    }
}
