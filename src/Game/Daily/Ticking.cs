namespace Sunmerra.Daily;

/// <summary>What keeps the countdowns of the daily screens running.</summary>
static class Ticking
{
    /// <summary>A routine that shows something at once, and again after every real second.</summary>
    public static IEnumerator<Wait> EverySecond(Action show)
    {
        while (true)
        {
            show();
            yield return Wait.RealSeconds(1);
        }
    }
}
