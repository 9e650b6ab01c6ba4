namespace Sunmerra.Flow;

/// <summary>One trip behind the loading screen as a row of steps, some of which may take longer than others.</summary>
public sealed class LoadProgress
{
    readonly float[] weights;
    int completed;

    /// <summary>Weights count only when there is one for every step; otherwise the steps are equal.</summary>
    public LoadProgress(int totalSteps, int completedSteps, float[]? stepWeights = null)
    {
        var total = Math.Max(1, totalSteps);
        weights = stepWeights?.Length == total && stepWeights.Sum() > 0
            ? stepWeights
            : [.. Enumerable.Repeat(1f, total)];
        completed = Math.Clamp(completedSteps, 0, total);
    }

    /// <summary>Moves on to the next step, if there is one.</summary>
    public void CompleteStep() => completed = Math.Min(completed + 1, weights.Length);

    /// <summary>The share of the trip that is behind when this share of the current step is.</summary>
    public float At(float stepFraction)
    {
        var (behind, all) = (0f, 0f);
        for (var step = 0; step < weights.Length; step++)
        {
            behind += weights[step] * Maths.Clamp01(completed + Maths.Clamp01(stepFraction) - step);
            all += weights[step];
        }

        return Maths.Clamp01(behind / all);
    }
}
