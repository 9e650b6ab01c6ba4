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

    /// <summary>Half of a checkpoint's dot and a little more, as a share of the bar.</summary>
    const float DotReach = 0.045f;

    /// <summary>The checkpoints, lowest first.</summary>
    [Authored] Checkpoint[] checkpoints = [];

    /// <summary>Seconds that the marker takes to a checkpoint.</summary>
    [Authored(Min = 0)] float markerSlideDuration = 0.28f;

    [Child(".")] Bar bar = null!;
    [Child] Element marker = null!;
    [Child] Label markerText = null!;

    float reached;
    Tween? climb;
    Tween? slide;

    /// <summary>Climbs to a share of the bar, lighting the checkpoints on the way.</summary>
    public void ClimbTo(float share, float seconds, Ease ease)
    {
        climb?.Kill();
        climb = Count(reached, Math.Clamp(share, 0, Top), seconds, Show).Eased(ease);
    }

    /// <summary>Writes a tip into the marker.</summary>
    public void ShowMultiplier(float multiplier) => markerText.Text = $"CURRENT\nX{Math.Max(1, multiplier):0.#}";

    void Show(float share)
    {
        foreach (var checkpoint in checkpoints)
        {
            if (checkpoint.At <= reached || checkpoint.At > share)
                continue;

            checkpoint.Pass();
            SlideMarkerTo(checkpoint.At);
        }

        // Under the next dot its end could not be told from one that has reached it.
        var next = Array.Find(checkpoints, checkpoint => checkpoint.At > share);
        (reached, bar.Value) = (share, next is null ? share : Math.Min(share, next.At - DotReach));
    }

    void SlideMarkerTo(float share)
    {
        ShowMultiplier(FlightEndSummaryTracker.TipMultiplierAt(share));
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
