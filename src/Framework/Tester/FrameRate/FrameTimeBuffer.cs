namespace Tervani.Tester;

/// <summary>The latest frame times in seconds, with markers between them.</summary>
public sealed class FrameTimeBuffer(int size) : Buffer<float>(size)
{
    /// <summary>Stands for a marker in place of a frame time.</summary>
    public const float Marker = -1;

    /// <summary>The latest frame time that is no marker; 0 if there is none.</summary>
    public float GetLastValue() => FrameTimes().LastOrDefault();

    /// <summary>The mean of the latest frame times; 0 if there are none.</summary>
    public float GetAverageFrameTime(int steps) => FrameTimes().TakeLast(steps).DefaultIfEmpty().Average();

    /// <summary>The shortest and the longest frame time; both 0 if there are none.</summary>
    public (float Min, float Max) GetMinMaxFromRange() =>
        (FrameTimes().DefaultIfEmpty().Min(), FrameTimes().DefaultIfEmpty().Max());

    IEnumerable<float> FrameTimes() => this.Where(sample => sample > 0);

    // Nothing here calls what follows.

    public float GetAverageFrameTimeInBuffer() => GetAverageFrameTime(Length);
}
