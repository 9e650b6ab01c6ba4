using Engine.Interface;

namespace Sunmerra.SafetyBriefing;

/// <summary>The word that floats up from a target: how quickly it was hit, or that it was missed.</summary>
public sealed class QteFeedback : Component
{
    const float SampleMissShare = 0.35f;

    /// <summary>A label.</summary>
    [Authored] Template feedbackTextPrefab = null!;

    /// <summary>Units from the target to where the word begins.</summary>
    [Authored] Vector2 feedbackOffset = new(0, -90);

    /// <summary>The most degrees by which it is tilted.</summary>
    [Authored(Min = 0, Max = 25)] float feedbackRandomRotationZ = 6;

    /// <summary>How much it swells as it appears, and for how many seconds.</summary>
    [Authored(Min = 0, Max = 1)] float feedbackPunchScale = 0.12f, feedbackPunchDuration = 0.12f;

    /// <summary>Units that it rises.</summary>
    [Authored(Min = 0)] float feedbackFloatUpDistance = 90;

    /// <summary>Units below the screen's upper edge in which it would be hidden among what else is shown.</summary>
    [Authored(Min = 0)] float displayHeight = 110;

    /// <summary>Real seconds in which it rises and fades.</summary>
    [Authored(Min = 0.05)] float feedbackFloatDuration = 0.9f;

    /// <summary>The grades of a hit. The last also stands for all that are slower.</summary>
    [Authored]
    TimingFeedback[] successFeedbacks =
    [
        new() { MinRemainingNormalized = 0.85f, Text = "Amazing", Color = new(1, 0.85f, 0.25f, 1) },
        new() { MinRemainingNormalized = 0.65f, Text = "Perfect", Color = new(0.35f, 1, 0.55f, 1) },
    ];

    /// <summary>For a target that was not hit.</summary>
    [Authored] TimingFeedback miss = new() { Text = "Miss", Color = new(1, 0.35f, 0.35f, 1) };

    [Child(".")] Element screen = null!;

    /// <summary>Grades a hit by the share of the window that was left.</summary>
    public void ShowSuccess(float remaining, Vector2 place) => Spawn(
        successFeedbacks.Where(grade => grade.MinRemainingNormalized <= remaining)
            .MaxBy(grade => grade.MinRemainingNormalized)
        ?? successFeedbacks.LastOrDefault() ?? new() { Text = "OK" }, place);

    public void ShowMiss(Vector2 place) => Spawn(miss, place);

    /// <summary>A miss or a grade, left to chance.</summary>
    public void ShowAny(Vector2 place)
    {
        if (Chance.Value < SampleMissShare) ShowMiss(place);
        else if (successFeedbacks.Length > 0) Spawn(Chance.Pick(successFeedbacks), place);
        else ShowSuccess(remaining: 1, place);
    }

    void Spawn(TimingFeedback grade, Vector2 place)
    {
        var word = feedbackTextPrefab.Spawn<Label>(Object);
        var start = place + feedbackOffset;
        if (start.Y - feedbackFloatUpDistance < displayHeight - screen.Size.Y / 2) start = place - feedbackOffset;
        (word.Text, word.Color, word.Position) = (grade.Text, grade.Color, start);
        word.Object.LocalEuler = new(0, 0, Chance.Range(-feedbackRandomRotationZ, feedbackRandomRotationZ));
        new Sequence(word)
            .Append(word.TweenPosition(start - Vector2.UnitY * feedbackFloatUpDistance, feedbackFloatDuration)
                .Eased(Ease.OutQuad))
            .Join(word.TweenTint(Color.White with { A = 0 }, feedbackFloatDuration).Eased(Ease.InQuad))
            .Join(word.Object.TweenPunchScale(new(feedbackPunchScale), feedbackPunchDuration))
            .Unscaled().OnComplete(word.Object.Destroy);
    }

    /// <summary>A grade.</summary>
    [Authored]
    public sealed class TimingFeedback
    {
        /// <summary>The least share of the window that must be left for it.</summary>
        public float MinRemainingNormalized { get; init; } = 0.8f;

        public string Text { get; init; } = "Perfect";

        public Color Color { get; init; } = Color.White;
    }
}
