namespace Sunmerra.Cabin;

/// <summary>How what is carried moves with the body: a little with each step, and a little behind each turn.</summary>
public struct StepSway
{
    /// <summary>Metres between two steps, and metres a second at which the sway is at its full.</summary>
    const float StepLength = 0.75f, FullSpeed = 3;

    /// <summary>Metres to each side, and metres of each dip.</summary>
    const float Aside = 0.005f, Dip = 0.01f;

    /// <summary>Metres for each degree that a turn is ahead, the most of them, and how fast they are made up.</summary>
    const float LagPerDegree = 0.002f, MostLag = 0.02f, CatchUp = 12;

    float walked, strength, behind;
    float? facing;

    /// <summary>Walks and turns for a moment more, and says how many metres that is off the resting place.</summary>
    public Vector3 Advance(float seconds, float speed, float yaw)
    {
        behind = (behind + Maths.DeltaAngle(facing ?? yaw, yaw)) * MathF.Exp(-CatchUp * seconds);
        facing = yaw;
        walked = (walked + speed * seconds / StepLength) % 2;
        strength = Maths.MoveTowards(strength, MathF.Min(1, speed / FullSpeed), seconds * 5);

        var (sine, cosine) = MathF.SinCos(walked * MathF.PI);
        float lag = Math.Clamp(behind * LagPerDegree, -MostLag, MostLag);
        return new(Aside * strength * cosine - lag, -Dip * strength * sine * sine, 0);
    }
}
