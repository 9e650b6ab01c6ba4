using Engine.Picture;
using Sunmerra.Flow;

namespace Sunmerra.Gate;

/// <summary>Shows the gate at the hour at which its flight leaves.</summary>
public sealed class HallLight : Component
{
    /// <summary>The hours of the day.</summary>
    [Authored] HallHours day = new();

    /// <summary>The other hours.</summary>
    [Authored] List<HallHours> others = [];

    protected override void OnCreate()
    {
        var sky = LevelManager.InstanceIfExists?.ActiveLevel?.Sky;
        var hours = others.Find(dark => dark.Sky == sky) ?? day;
        AirportDisplay.SetHours(hours.First, hours.Last);
        if (sky is null) return;
        var lighting = Object.Require<Lighting>();
        lighting.Sky = sky;
        lighting.Mood = hours.Mood ?? lighting.Mood;
    }
}

/// <summary>Hours at which the gate has a light of its own.</summary>
[Authored]
public sealed class HallHours
{
    /// <summary>From this hour ...</summary>
    public int First { get; set; } = 7;

    /// <summary>... and before this one.</summary>
    public int Last { get; set; } = 18;

    /// <summary>What is outside, if that tells the hours.</summary>
    public Sky? Sky { get; set; }

    /// <summary>What comes from the lamps and through the windows, if that is not the hall's usual light.</summary>
    public Mood? Mood { get; set; }
}
