namespace Engine.Figures;

/// <summary>One moment of a body, in channels: a rotation for each bone below the face, then hips and hands.</summary>
sealed class Pose
{
    /// <summary>How many channels are rotations, each relative to the bone's parent.</summary>
    public const int Turns = (int)Bone.EyeL;

    /// <summary>
    /// The channels that say how firmly a hand belongs to a fixed place (x), to the head (y) or onto its thigh (z), and
    /// how high above that (w).
    /// </summary>
    public const int PinL = Turns, PinR = Turns + 1;

    /// <summary>The channel of the hips' offset (x, y, z) and of how far they are seated (w).</summary>
    public const int Hips = Turns + 2;

    public const int Count = Turns + 3;

    public Pose() => Rest();

    public Vector4[] Channels { get; } = new Vector4[Count];

    /// <summary>The channel that takes this one's place in a mirror.</summary>
    public static int Twin(int channel) => channel is <= (int)Bone.Head or Hips ? channel : ((channel - 1) ^ 1) + 1;

    /// <summary>A channel's value as seen in a mirror, which is also its value in a frame of the other hand.</summary>
    public static Vector4 Reflected(int channel, Vector4 value) => channel switch
    {
        < Turns => value * new Vector4(1, -1, -1, 1),
        Hips => value * new Vector4(-1, 1, 1, 1),
        _ => value,
    };

    public void Rest()
    {
        Channels.AsSpan(0, Turns).Fill(Vector4.UnitW);
        Channels.AsSpan(Turns).Clear();
    }

    public void CopyFrom(Pose other) => other.Channels.CopyTo(Channels, 0);

    /// <summary>Moves one channel a share of the way to a value.</summary>
    public void Blend(int channel, Vector4 value, float share)
    {
        ref var own = ref Channels[channel];
        if (share >= 1) own = value;
        else if (channel >= Turns) own = Vector4.Lerp(own, value, share);
        else own = Vector4.Normalize(Vector4.Lerp(own, Vector4.Dot(own, value) < 0 ? -value : value, share));
    }

    /// <summary>Moves all channels a share of the way to another pose.</summary>
    public void Blend(Pose other, float share)
    {
        for (var channel = 0; channel < Count; channel++) Blend(channel, other.Channels[channel], share);
    }
}
