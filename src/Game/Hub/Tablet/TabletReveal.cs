using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Hub;

/// <summary>
/// Glides the view to the tablet and fades its menu in as the camera arrives; and the same backwards.
/// </summary>
public sealed class TabletReveal : Component
{
    /// <summary>The whole menu.</summary>
    [Authored] Group tabletUi = null!;

    /// <summary>Looks at the tablet's screen from close by. Its own blend time is that of the glide.</summary>
    [Authored] Camera tabletCamera = null!;

    /// <summary>Seconds of the fade when no camera glides.</summary>
    [Authored(Min = 0.01)] float fallbackFadeSeconds = 3.25f;

    /// <summary>The share of the glide that passes before the fade begins.</summary>
    [Authored(Min = 0, Max = 0.85)] float fadeAfterBlendFraction = 0.22f;

    /// <summary>The higher, the more of the fade is left for the end of the glide.</summary>
    [Authored(Min = 1)] float fadeTailEaseExponent = 2.35f;

    Routine? fading;

    /// <summary>Raised when the menu is fully shown and takes input.</summary>
    public event Action? Revealed;

    /// <summary>Raised when the menu has faded away.</summary>
    public event Action? Hidden;

    /// <summary>True from the moment the tablet is taken until it is put away.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the menu is fully shown and takes input.</summary>
    public bool IsRevealed => IsOpen && tabletUi.Interactable;

    /// <summary>Takes the tablet up or puts it away, also in the middle of the opposite.</summary>
    public void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;
        IsOpen = isOpen;
        fading?.Stop();
        tabletCamera.Object.SetActive(isOpen);
        tabletUi.Interactable = tabletUi.BlocksInput = false;
        InputLocks.Take(this, Controls.Hands | Controls.Eyes | Controls.Feet);
        if (!isOpen)
            Camera.Main?.BlendFrom(tabletCamera, tabletCamera.BlendSeconds);
        fading = Run(Fade(from: isOpen ? 0 : tabletUi.Alpha));
    }

    /// <summary>Shows or hides the menu at once, unless the tablet is in hand.</summary>
    public void ShowWhileOnTheDesk(bool isShown)
    {
        if (!IsOpen)
            tabletUi.SetActive(isShown);
    }

    protected override void OnCreate() => tabletUi.SetActive(false);

    protected override void OnDisable() => InputLocks.Release(this);

    IEnumerator<Wait> Fade(float from)
    {
        var (started, hasGlided) = (Clock.Time, false);
        for (var progress = 0f; progress < 1;)
        {
            // Going away, the menu leaves as early in the glide as it came late.
            tabletUi.Alpha = IsOpen ? AlphaAt(progress) : from * AlphaAt(1 - progress);
            yield return Wait.NextFrame();

            if (Camera.Main is { IsBlending: true } camera)
                (progress, hasGlided) = (camera.BlendElapsed / camera.BlendDuration, true);
            else
                progress = hasGlided ? 1 : (Clock.Time - started) / fallbackFadeSeconds;
        }

        tabletUi.SetActive(IsOpen);
        if (!IsOpen)
            InputLocks.Release(this);
        (IsOpen ? Revealed : Hidden)?.Invoke();
    }

    float AlphaAt(float progress) =>
        Maths.SmoothStep(MathF.Pow(Maths.InverseLerp(fadeAfterBlendFraction, 1, progress), fadeTailEaseExponent));
}
