using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// Keeps a seated guest's face from being cut off by the picture's lower edge: they sit up until it is whole, or bend
/// over until nothing of it is seen.
/// </summary>
sealed class FaceAtEdge(Figure figure)
{
    /// <summary>Metres by which somebody sits up.</summary>
    const float MostUp = 0.1f;

    /// <summary>Metres by which it must get easier before somebody comes back.</summary>
    const float Constancy = 0.03f;

    /// <summary>
    /// Degrees by which somebody bends over, from which on they are left out of the picture, and metres by which they
    /// sink into the seat.
    /// </summary>
    const float Bow = 45, Gone = 25, Down = 0.5f;

    /// <summary>About half the seconds that it takes: hardly anything of it is seen.</summary>
    public const float Lag = 0.05f;

    /// <summary>Seconds for which they stay that way once the player walks on.</summary>
    const float Patience = 2.5f;

    /// <summary>Seconds for which somebody's face must fit before they come up again.</summary>
    const float Hesitation = 0.1f;

    Absent? absent;
    float speed, until, tooLowUntil;

    /// <summary>Whether the guest has bent out of the picture.</summary>
    public bool IsOut { get; private set; }

    /// <summary>Since when.</summary>
    public float OutSince { get; private set; }

    /// <summary>Metres by which the guest gets up, or sinks into the seat below zero.</summary>
    public float Height { get; private set; }

    /// <summary>Metres by which the face can sink and still be whole.</summary>
    public float Spare { get; private set; }

    /// <summary>Chooses between the two.</summary>
    /// <param name="missing">Metres by which the face of the upright guest is too low to be whole.</param>
    /// <param name="mayBend">False for somebody who isn't to bend over now; whoever has done so may go on.</param>
    public void Fit(float missing, bool mayBend)
    {
        if (missing > 0) Stay();
        Spare = MathF.Max(0, -missing);
        bool wasOut = IsOut, isTooLow = missing > (wasOut ? MostUp - Constancy : MostUp);
        if (isTooLow && !wasOut && !mayBend) return;
        if (isTooLow) tooLowUntil = Clock.Time + Hesitation;
        IsOut = isTooLow || (wasOut && Clock.Time < tooLowUntil);
        if (!wasOut) OutSince = Clock.Time;
        // Whoever has sat up doesn't rock as the player looks about.
        Height = IsOut ? -Down : Math.Clamp(missing, wasOut ? 0 : Height, MostUp);
    }

    /// <summary>Lets them go on with it for a while.</summary>
    public void Stay() => until = Clock.Time + Patience;

    public void Step(bool isReady)
    {
        if (Clock.Time > until || !isReady) (IsOut, Height) = (false, 0);
        float bow = IsOut ? Bow : 0;
        if (figure.Bowed != bow) figure.Bowed = LeaningAside.Approach(figure.Bowed, bow, ref speed, Lag);
        Show(figure.Bowed < Gone);
    }

    public void Reset()
    {
        (IsOut, Height, speed, figure.Bowed) = (false, 0, 0, 0);
        Show(true);
    }

    /// <summary>A back that fills the picture's corner is left out of it.</summary>
    void Show(bool isShown)
    {
        if (!isShown) absent ??= figure.Object.Add<Absent>();
        absent?.Enabled = !isShown;
    }
}
