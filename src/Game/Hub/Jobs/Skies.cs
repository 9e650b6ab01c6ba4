using Engine.Interface;

namespace Sunmerra.Hub;

/// <summary>The sky behind an airline's aircraft.</summary>
static class Skies
{
    const float PaleAbove = 0.42f, PaleBelow = 0.85f;

    /// <summary>A colour made pale enough for an aircraft of that same colour to stand out.</summary>
    public static Gradient Of(Color color) =>
        new(Color.Lerp(color, Color.White, PaleAbove), Color.Lerp(color, Color.White, PaleBelow));
}
