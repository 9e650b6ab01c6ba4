namespace Sunmerra.Books;

/// <summary>Shows the points of a deed as they are won or lost.</summary>
public interface IPointsDisplay
{
    /// <summary>The one in the loaded scenes, if there is one.</summary>
    static IPointsDisplay? Current => World.First<IPointsDisplay>(includeInactive: true);

    void ShowSatisfaction(int amount);

    /// <summary>The next points start at this pixel; those after them start at the usual place again.</summary>
    void SetNextStartScreenPosition(Vector2 screenPosition);

    /// <summary>Says beside the next points what was missed.</summary>
    void NameNextLoss(string missed);

    /// <summary>Shows the next points only after so many seconds.</summary>
    void HoldNext(float seconds);
}
