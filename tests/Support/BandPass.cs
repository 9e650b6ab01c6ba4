namespace Tests;

/// <summary>Lets through what lies between two frequencies: 6 dB an octave above them, 12 dB below.</summary>
public sealed class BandPass(float lowestHertz, float highestHertz, float sampleRate)
{
    readonly float fast = 1 - MathF.Exp(-MathF.Tau * highestHertz / sampleRate);
    readonly float slow = 1 - MathF.Exp(-MathF.Tau * lowestHertz / sampleRate);
    float smooth, rumble, restOfRumble;

    public float Next(float sample)
    {
        smooth += fast * (sample - smooth);
        rumble += slow * (smooth - rumble);
        restOfRumble += slow * (smooth - rumble - restOfRumble);
        return smooth - rumble - restOfRumble;
    }
}
