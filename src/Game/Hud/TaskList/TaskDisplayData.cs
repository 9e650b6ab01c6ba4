using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>What one row of the task list shows. The name is the row's key and its first title.</summary>
public sealed record TaskDisplayData(string TaskName)
{
    public string TaskDescription { get; set; } = "";
    public Sprite? TaskIcon { get; set; }
    public bool IsCompleted { get; set; }
    public int CurrentProgress { get; set; }
    public int MaxProgress { get; set; }
    public bool IsOptional { get; init; }

    // Nothing here calls what follows.

    public bool HasProgress => MaxProgress > 0;
}
