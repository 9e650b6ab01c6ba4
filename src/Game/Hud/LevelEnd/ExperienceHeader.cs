using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>The flight's experience as one large number, which pulses as rows add to it.</summary>
public sealed class ExperienceHeader : LevelEndPart
{
    /// <summary>The largest scale of a pulse.</summary>
    [Authored(Min = 1)] float pulseScale = 1.06f;

    /// <summary>Seconds of a whole pulse.</summary>
    [Authored(Min = 0)] float pulseDuration = 0.12f;

    [Child(".")] Label number = null!;

    int shown;
    Tween? count;
    Tween? pulse;

    /// <summary>Counts on to an amount, never below 0.</summary>
    public void CountTo(int experience, float seconds)
    {
        count?.Kill();
        experience = Math.Max(0, experience);
        if (experience == shown)
            return;

        count = Count(shown, experience, seconds, Show);
        if (pulse is not { IsRunning: true })
        {
            pulse = Count(1, pulseScale, pulseDuration / 2, scale => Object.LocalScale = new Vector3(scale))
                .Looped(2, Looping.BackAndForth);
        }
    }

    void Show(float experience)
    {
        shown = Maths.RoundToInt(experience);
        number.Text = $"{shown}";
    }
}
