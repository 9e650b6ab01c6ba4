using Engine.Interface;
using Engine.Sound;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>The bar that climbs to the flight's score, its checkpoints, and the marker of a reached tip.</summary>
public sealed class ScoreBar : LevelEndPart
{
    /// <summary>Where the last checkpoint stands; the bar goes no further.</summary>
    public const float Top = FlightEndSummaryTracker.TipTier3Normalized;

    /// <summary>The checkpoints, lowest first.</summary>
    [Authored] Checkpoint[] checkpoints = [];

    /// <summary>Seconds that the marker takes to a checkpoint.</summary>
    [Authored(Min = 0)] float markerSlideDuration = 0.28f;

    [Child(".")] Bar bar = null!;
    [Child] Element marker = null!;
    [Child] Label markerText = null!;

    Tween? climb;
    Tween? slide;

    /// <summary>Climbs to a share of the bar, lighting the checkpoints on the way.</summary>
    public void ClimbTo(float share, float seconds, Ease ease)
    {
        climb?.Kill();
        climb = Count(bar.Value, Math.Clamp(share, 0, Top), seconds, Show).Eased(ease);
    }

    /// <summary>Writes a tip into the marker.</summary>
    public void ShowMultiplier(float multiplier) => markerText.Text = $"CURRENT\nX{Math.Max(1, multiplier):0.#}";

    void Show(float share)
    {
        foreach (var checkpoint in checkpoints)
        {
            if (checkpoint.At <= bar.Value || checkpoint.At > share)
                continue;

            checkpoint.Pass();
            SlideMarkerTo(checkpoint.At);
        }

        bar.Value = share;
    }

    void SlideMarkerTo(float share)
    {
        ShowMultiplier(FlightEndSummaryTracker.TipMultiplierAt(share));
        marker.Object.SetActive(true);
        slide?.Kill();
        slide = Count(marker.Anchor.X, share, markerSlideDuration, x => marker.Anchor = marker.Anchor with { X = x });
    }

    sealed class Checkpoint
    {
        /// <summary>The share of the bar at which it is passed.</summary>
        [Authored(Min = 0, Max = 1)] public float At { get; init; }

        /// <summary>Its dot on the bar.</summary>
        [Authored] Image dot = null!;

        /// <summary>What is heard when it is passed.</summary>
        [Authored] SoundClip clip = null!;

        public void Pass()
        {
            dot.SetClass("checkpoint-passed");
            dot.Sprite = Sprite.Named("check");
            dot.Object.TweenPunchScale(new Vector3(0.35f), 0.3f, swings: 1);
            SoundManager.Instance.PlayClip(clip);
        }
    }
}
