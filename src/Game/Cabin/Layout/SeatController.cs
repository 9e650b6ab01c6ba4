using Engine.Figures;

namespace Sunmerra.Cabin;

/// <summary>A passenger seat: where to sit, who sits there, and where things are served.</summary>
public sealed class SeatController : Component
{
    /// <summary>Metres by which a seat must lie ahead to be in front.</summary>
    const float LeastAhead = 0.05f;

    /// <summary>Where a passenger sits; by default the seat itself.</summary>
    [Authored] SceneObject? seatPoint;

    /// <summary>The seat is filled on every flight.</summary>
    [Authored] bool mandatory;

    /// <summary>The seat is only furniture: nobody finds it.</summary>
    [Authored] bool isException;

    /// <summary>Raised when a seat is enabled.</summary>
    public static event Action<SeatController> Registered
    {
        add => World.Local<Notices>().Registered += value;
        remove => World.Local<Notices>().Registered -= value;
    }

    /// <summary>Raised when a seat is disabled.</summary>
    public static event Action<SeatController> Unregistered
    {
        add => World.Local<Notices>().Unregistered += value;
        remove => World.Local<Notices>().Unregistered -= value;
    }

    /// <summary>The enabled seats.</summary>
    public static IReadOnlyList<SeatController> All => Roster<SeatController>.Members;

    /// <summary>The object that carries the belt.</summary>
    [Authored] public SceneObject? SeatBelt { get; private set; }

    /// <summary>A front row: there is no seat before it, and so no tray.</summary>
    [Authored] public bool NoSeatInFront { get; set; }

    /// <summary>The column that it belongs to.</summary>
    [Authored(Min = 0)] public int ColumnIndex { get; private set; }

    /// <summary>The aisle that serves its column.</summary>
    [Authored] public CabinAisle? PrimaryAisle { get; private set; }

    /// <summary>Where its passenger is served water.</summary>
    [Authored] public SceneObject? WaterServeAnchor { get; private set; }

    /// <summary>Where its passenger is served a napkin.</summary>
    [Authored] public SceneObject? NapkinServeAnchor { get; private set; }

    /// <summary>Where its passenger is served a meal.</summary>
    [Authored] public SceneObject? FoodServeAnchor { get; private set; }

    /// <summary>Who has this seat, for as long as they exist.</summary>
    public ISeatOccupant? Occupant { get => (field?.Object).IsAlive() ? field : null; set; }

    /// <summary>The body of whoever has this seat.</summary>
    public Figure? Sitter => Occupant?.Object.Get<Figure>();

    public SceneObject SeatPoint => seatPoint ?? Object;

    /// <summary>Its back rest, if that can be tipped.</summary>
    public SeatObjectBehavior? Back => field ??= Object.GetInChildren<SeatObjectBehavior>(includeInactive: true);

    public bool IsMandatory
    {
        get => mandatory;
        set => mandatory = value;
    }

    /// <summary>Whether its passenger really sits, and is not still on the way.</summary>
    public bool IsOccupied => Occupant is { IsSitting: true };

    /// <summary>The aisle from which it is served: its own, else the nearest.</summary>
    public CabinAisle? ServingAisle =>
        PrimaryAisle ?? CabinAisle.Nearest(Object.Position) ?? CabinAisle.NearestByX(Object.Position);

    /// <summary>Puts it into a column.</summary>
    public void AssignColumn(int column, CabinAisle? aisle) => (ColumnIndex, PrimaryAisle) = (column, aisle);

    /// <summary>The nearest seat of its column that lies ahead, and no further aside than given.</summary>
    public SeatController? FindSeatInFront(float maxLateralDistance)
    {
        var forward = SeatPoint.Forward.FlatDirection();
        if (NoSeatInFront || forward == Vector3.Zero) return null;

        (SeatController? nearest, float least) = (null, float.MaxValue);
        foreach (var seat in Roster<SeatController>.Members)
        {
            if (seat == this || seat.ColumnIndex != ColumnIndex) continue;
            var offset = (seat.SeatPoint.Position - SeatPoint.Position).Flat();
            float ahead = Vector3.Dot(offset, forward);
            if (ahead > LeastAhead && ahead < least && (offset - forward * ahead).Length() <= maxLateralDistance)
                (nearest, least) = (seat, ahead);
        }
        return nearest;
    }

    protected override void OnEnable()
    {
        if (isException) return;
        var notices = World.Local<Notices>();
        WhileEnabled.Add(() => notices.Unregistered?.Invoke(this));
        Roster<SeatController>.Join(this, WhileEnabled);
        notices.Registered?.Invoke(this);
    }

    sealed class Notices
    {
        public Action<SeatController>? Registered, Unregistered;
    }
}
