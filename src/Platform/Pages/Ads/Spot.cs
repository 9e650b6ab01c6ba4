using Engine.Interface;
using Engine.Sound;

namespace Platform.Pages;

/// <summary>
/// The root of one ad on the <see cref="AdPage"/>: keeps its time, plays its jingle and moves its parts.
/// </summary>
public sealed class Spot : Component
{
    /// <summary>Heard while all else is paused, as loud as the player wants music.</summary>
    [Authored] SoundClip? jingle;

    /// <summary>The one thing on it that can be clicked.</summary>
    [Child] Button? ask;

    List<SpotMotion> motions = [];

    public event Action? Clicked;

    /// <summary>Seconds since it began.</summary>
    public float Time { get; private set; }

    internal void Advance(float seconds)
    {
        Time += seconds;
        foreach (var motion in motions) motion.Pose(Time);
    }

    protected override void OnCreate() => ask?.Clicked.Add(() => Clicked?.Invoke());

    protected override void OnEnable()
    {
        motions = Object.AllInChildren<SpotMotion>(includeInactive: true);
        if (jingle is null) return;
        var tune = new SoundSource(jingle) { Group = SoundGroup.Music, IgnoresPause = true };
        tune.Play();
        WhileEnabled.Add(tune.Stop);
    }
}
