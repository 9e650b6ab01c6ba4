namespace Sunmerra.Care;

/// <summary>The player gives the napkin.</summary>
public sealed class NosebleedReturnTask : ErrandReturnTask
{
    protected override Errand Errand => NosebleedRuntime.Current;
}
