namespace Engine;

/// <summary>The one random generator of the current world.</summary>
public static class Chance
{
    const int Steps = 1 << 24;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => World.Current.Random.Next(Steps + 1) / (float)Steps;

    /// <summary>A whole number below <paramref name="end"/>; the first if there is none.</summary>
    public static int Range(int first, int end) => end > first ? World.Current.Random.Next(first, end) : first;

    /// <summary>A number between two others, both included.</summary>
    public static float Range(float least, float most) => float.Lerp(least, most, Value);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];

    public static void Shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var other = Range(0, i + 1);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }
}
