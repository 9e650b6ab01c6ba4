namespace Sunmerra.Books;

/// <summary>Shows the points of a deed as they are won or lost.</summary>
public interface IPointsDisplay
{
    /// <summary>The one in the loaded scenes, if there is one.</summary>
    static IPointsDisplay? Current => World.First<IPointsDisplay>(includeInactive: true);

    /// <param name="amount">The points won, or lost if negative.</param>
    /// <param name="missed">Said of a loss: what was missed.</param>
    /// <param name="delay">Seconds after which they are shown.</param>
    void ShowSatisfaction(int amount, string? missed = null, float delay = 0);

    /// <summary>The next points start at this pixel; those after them start at the usual place again.</summary>
    void SetNextStartScreenPosition(Vector2 screenPosition);
}
