namespace Sunmerra.Care;

/// <summary>The player gives the lost thing back.</summary>
public sealed class LostItemReturnTask : ErrandReturnTask
{
    protected override Errand Errand => LostItemRuntime.Current;
}
