using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Engine.Sound;

namespace Sunmerra.Core;

// Tweens, and the settings of particles.
public static partial class Extensions
{
    /// <summary>Leads an object once around where it stands, level, from so many degrees off forward.</summary>
    public static Tween DOCircularLocalMove(this SceneObject thing, float seconds, float radius, float startDegrees)
    {
        var centre = thing.LocalPosition;
        return Tween.Value(thing, startDegrees, startDegrees + 360, seconds, degrees =>
        {
            var (sine, cosine) = MathF.SinCos(degrees * Maths.DegreesToRadians);
            thing.LocalPosition = centre + new Vector3(sine, 0, cosine) * radius;
        });
    }

    /// <summary>Answers a press that can't do anything yet: a shake and a low note. The reason stands beside it.</summary>
    public static void Refuse(this Element pressed)
    {
        ESoundType.Missed.Play();
        pressed.Object.LocalPosition = Vector3.Zero; // A shake that is still under way ends where the next one begins.
        pressed.Object.TweenShake(new Vector3(9, 0, 0), 0.35f, perSecond: 20).Unscaled();
    }

    /// <summary>Fades a source out, gives it another clip and brings its volume back. It is not played anew.</summary>
    public static void ChangeAudioClip(this SoundSource source, SoundClip clip, float seconds, Entity owner)
    {
        var volume = source.Volume;
        Fade(volume, 0).OnComplete(() =>
        {
            source.Clip = clip;
            Fade(0, volume);
        });

        Tween Fade(float from, float to) => Tween.Value(owner, from, to, seconds / 2, value => source.Volume = value);
    }

    // Nothing here calls what follows.

    /// <summary>Moves a number of an animator to another value, or only reports the way there.</summary>
    public static Tween DOSetFloat(
        this Animator animator, StateId parameter, float to, float seconds, Action<float>? callBack = null) =>
        Tween.Value(animator, animator.GetFloat(parameter), to, seconds,
            callBack ?? (value => animator.SetFloat(parameter, value)));

    public static void SetDuration(this Particles particles, float seconds) => particles.Duration = seconds;

    public static void SetPlayOnAwake(this Particles particles, bool active) => particles.PlayOnEnable = active;

    public static void SetStartSize(this Particles particles, float size) => particles.Size = size;

    /// <summary>Despite its name, it replaces the size.</summary>
    public static void MultiplyStartSize(this Particles particles, float sizeMultiplier) =>
        particles.Size = sizeMultiplier;

    /// <summary>Sets the box in which particles are born.</summary>
    public static void SetShapeSize(this Particles particles, Vector3 size) => particles.Area = size;

    public static void SetRateOverTime(this Particles particles, float perSecond) => particles.Rate = perSecond;
}
