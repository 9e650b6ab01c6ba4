using Engine.Interface;
using Engine.Sound;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>The bar that climbs to the flight's score, its checkpoints, and the marker of a reached tip.</summary>
public sealed class ScoreBar : LevelEndPart
{
    /// <summary>Half of a checkpoint's dot and a little more, as a share of the bar.</summary>
    const float DotReach = 0.045f;

    /// <summary>Half of a full bar. It earns no tip yet, but tells the player that the bar counts.</summary>
    static readonly TipRaise Half = new(0.5f, 1);

    /// <summary>What a checkpoint is made from.</summary>
    [Authored] Template checkpointTemplate = null!;

    /// <summary>What is heard when half the bar, a tip and the best tip are passed.</summary>
    [Authored] SoundClip halfClip = null!, tipClip = null!, bestTipClip = null!;

    /// <summary>Seconds that the marker takes to a checkpoint.</summary>
    [Authored(Min = 0)] float markerSlideDuration = 0.28f;

    [Child(".")] Bar bar = null!;
    [Child("Checkpoints")] SceneObject places = null!;
    [Child] Element marker = null!;
    [Child] Label markerText = null!;

    readonly List<Checkpoint> checkpoints = [];
    float reached;
    Tween? climb;
    Tween? slide;

    /// <summary>Where the last checkpoint stands; the bar goes no further.</summary>
    public static float Top => FlightEndSummaryTracker.TipRaises[^1].Share;

    /// <summary>Climbs to a share of the bar, lighting the checkpoints on the way.</summary>
    public void ClimbTo(float share, float seconds, Ease ease)
    {
        climb?.Kill();
        climb = Count(reached, Math.Clamp(share, 0, Top), seconds, Show).Eased(ease);
    }

    /// <summary>Writes a tip into the marker.</summary>
    public void ShowMultiplier(float multiplier) => markerText.Text = $"CURRENT\nX{Math.Max(1, multiplier):0.#}";

    protected override void OnCreate() => checkpoints.ShowEach(
        FlightEndSummaryTracker.TipRaises.Prepend(Half), checkpointTemplate, places, (point, raise) => point.Stand(raise));

    void Show(float share)
    {
        foreach (var checkpoint in checkpoints)
        {
            if (checkpoint.At <= reached || checkpoint.At > share)
                continue;

            checkpoint.Pass();
            SoundManager.Instance.PlayClip(
                checkpoint.At == Half.Share ? halfClip : checkpoint.At < Top ? tipClip : bestTipClip);
            SlideMarkerTo(checkpoint.At);
        }

        // Under the next dot its end could not be told from one that has reached it.
        var next = checkpoints.Find(checkpoint => checkpoint.At > share);
        (reached, bar.Value) = (share, next is null ? share : Math.Min(share, next.At - DotReach));
    }

    void SlideMarkerTo(float share)
    {
        ShowMultiplier(FlightEndSummaryTracker.TipMultiplierAt(share));
        slide?.Kill();
        slide = Count(marker.Anchor.X, share, markerSlideDuration, x => marker.Anchor = marker.Anchor with { X = x });
    }
}

/// <summary>A dot on the summary's bar, with the tip that it stands for.</summary>
public sealed class Checkpoint : Component
{
    [Child(".")] Element place = null!;
    [Child] Image dot = null!;
    [Child] Label tip = null!;

    /// <summary>The share of the bar at which it is passed.</summary>
    public float At => place.Anchor.X;

    /// <summary>Takes its place on the bar.</summary>
    public void Stand(TipRaise raise)
    {
        place.Anchor = place.Anchor with { X = raise.Share };
        tip.Text = raise.Sign;
    }

    /// <summary>Lights up.</summary>
    public void Pass()
    {
        dot.SetClass("checkpoint-passed");
        dot.Sprite = Sprite.Named("check");
        dot.Object.TweenPunchScale(new Vector3(0.35f), 0.3f, swings: 1);
    }
}
