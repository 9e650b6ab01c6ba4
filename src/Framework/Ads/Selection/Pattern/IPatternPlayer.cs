namespace Tervani.Ads;

/// <summary>A position in a pattern.</summary>
public interface IPatternPlayer<out T>
{
    T CurrentStep { get; }
    string Name { get; }

    /// <summary>Whether a step past the end leads to the start; if not, it stays on the last entry.</summary>
    bool Loop { get; }

    int Index { get; set; }
    Action? OnStepChanged { get; set; }

    void Reset();
    void AdvanceStep();
}
