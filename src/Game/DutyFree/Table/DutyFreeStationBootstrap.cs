namespace Sunmerra.DutyFree;

/// <summary>Gives a scene that has no duty-free table a plain one, with its two places.</summary>
[Order(10)]
public sealed class DutyFreeStationBootstrap : Component
{
    /// <summary>Whether it does.</summary>
    [Authored] bool buildIfMissing = true;

    protected override void OnCreate()
    {
        if (buildIfMissing && DutyFreeTableRoot.Instance is null) Content.Template("DutyFreeStation").Spawn(Object);
    }
}
