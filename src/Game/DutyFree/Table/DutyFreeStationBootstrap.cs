namespace Sunmerra.DutyFree;

/// <summary>Gives a scene that has no duty-free table a plain one, with its two places.</summary>
[Order(10)]
public sealed class DutyFreeStationBootstrap : Component
{
    /// <summary>Whether a missing table is made at all.</summary>
    [Authored] bool buildIfMissing = true;

    protected override void OnCreate()
    {
        if (buildIfMissing && DutyFreeTableRoot.Instance is null) Content.Template("DutyFreeStation").Spawn(Object);
    }
}
