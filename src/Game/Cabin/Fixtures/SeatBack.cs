namespace Sunmerra.Cabin;

/// <summary>What the two kinds of back rest share: tipping back with the passenger, and being put upright.</summary>
public abstract class SeatBack : Fixture
{
    ISeatOccupant? occupant;

    /// <summary>Raised whenever its angle changes.</summary>
    public event Action? Moved;

    /// <summary>Degrees by which it is tipped back.</summary>
    public float Angle { get; private set; }

    /// <summary>Throws the back rest 20 to 25 degrees back.</summary>
    protected void TipBack() => SetRecline(Chance.Range(20f, 25f));

    /// <summary>Tips it back, and whoever sits there with it.</summary>
    protected void TipBackWithOccupant()
    {
        TipBack();
        occupant = Object.GetInParents<SeatController>()?.Occupant;
        occupant?.LieDown();
    }

    protected void RaiseWithOccupant()
    {
        if (occupant is not null && occupant.Object.IsAlive()) occupant.ReturnToIdle();
        Raise();
    }

    protected void Raise() => TweenRecline(0, 1.2f);

    protected void SetRecline(float degrees) => TweenRecline(degrees, 0);

    protected Tween TweenRecline(float degrees, float seconds)
    {
        Tween.KillAll(this);
        return Tween.Value(this, -Object.LocalEuler.X, degrees, seconds, Recline);
    }

    void Recline(float degrees)
    {
        (Angle, Object.LocalEuler) = (degrees, Vector3.UnitX * -degrees);
        Moved?.Invoke();
    }
}
