using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>The chime of somebody who wants something. However many call, it sounds once in a while.</summary>
static class CallChime
{
    const float SecondsBetween = 5;

    public static void Ring()
    {
        var last = World.Local<Last>();
        if (Clock.Time < last.Second + SecondsBetween) return;
        last.Second = Clock.Time;
        ESoundType.CallChime.Play();
    }

    sealed class Last
    {
        public float Second { get; set; } = float.NegativeInfinity;
    }
}
