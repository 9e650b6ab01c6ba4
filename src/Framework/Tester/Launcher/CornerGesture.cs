namespace Tervani.Tester;

/// <summary>Recognises one unbroken press that visits the corners of the window in a given order.</summary>
public sealed class CornerGesture(LauncherConfiguration configuration)
{
    ScreenCorner lastCorner = ScreenCorner.None;
    int currentSequenceIndex;

    /// <summary>The corner that a point lies in, given in shares of the window from its top left.</summary>
    public ScreenCorner GetCorner(Vector2 point) => CornerAt(point, configuration.cornerSize);

    /// <summary>The same for corners of any size.</summary>
    public static ScreenCorner CornerAt(Vector2 point, float size)
    {
        bool isTop = point.Y <= size, isBottom = point.Y >= 1 - size;
        if (point.X <= size && (isTop || isBottom))
            return isTop ? ScreenCorner.TopLeft : ScreenCorner.BottomLeft;
        if (point.X >= 1 - size && (isTop || isBottom))
            return isTop ? ScreenCorner.TopRight : ScreenCorner.BottomRight;
        return ScreenCorner.None;
    }

    /// <summary>Follows the press to a point, and answers whether that completed the gesture.</summary>
    public bool TrackTouch(Vector2 point)
    {
        var corner = GetCorner(point);
        if (corner == lastCorner || currentSequenceIndex >= configuration.sequence.Count)
            return false;
        lastCorner = corner;
        bool isExpected = corner == configuration.sequence[currentSequenceIndex];
        bool isComplete = isExpected && ++currentSequenceIndex == configuration.sequence.Count;
        if (isComplete || !isExpected && corner != ScreenCorner.None)
            ResetTracking();
        return isComplete;
    }

    public void ResetTracking() => (currentSequenceIndex, lastCorner) = (0, ScreenCorner.None);
}
