namespace Sunmerra.Progress;

/// <summary>How far and how long a flight is.</summary>
public static class FlightDistance
{
    public const float EarthRadiusMiles = 3958.8f;
    public const float CruiseSpeedMph = 500;
    public const int TaxiOverheadMinutes = 30;
    public const int MinimumDurationMinutes = 5;

    /// <summary>Statute miles along the great circle between two places given in degrees.</summary>
    public static int Miles(float latitude1, float longitude1, float latitude2, float longitude2)
    {
        var share = Haversine(latitude2 - latitude1)
            + Cosine(latitude1) * Cosine(latitude2) * Haversine(longitude2 - longitude1);
        var angle = 2 * MathF.Atan2(MathF.Sqrt(share), MathF.Sqrt(Math.Max(0, 1 - share)));
        return (int)Math.Round(EarthRadiusMiles * angle);
    }

    /// <summary>Minutes from gate to gate.</summary>
    public static int DurationMinutes(int miles) =>
        Math.Max(MinimumDurationMinutes, Maths.RoundToInt(miles / CruiseSpeedMph * 60) + TaxiOverheadMinutes);

    static float Cosine(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));

    static float Haversine(float degrees) => MathF.Pow(MathF.Sin(float.DegreesToRadians(degrees) / 2), 2);
}
