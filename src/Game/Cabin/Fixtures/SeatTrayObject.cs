namespace Sunmerra.Cabin;

/// <summary>The tray table on the back of a seat.</summary>
public sealed class SeatTrayObject : Fixture
{
    /// <summary>Degrees about x of the open tray on an upright back rest.</summary>
    [Authored] float baseOpenAngle = -80;

    /// <summary>Seconds to open or close.</summary>
    [Authored(Min = 0)] float animationDuration = 0.25f;

    /// <summary>Where trash is put; by default the tray itself.</summary>
    [Authored] SceneObject? trashAnchor;

    SeatObjectBehavior? seatBack;
    float openness;

    public bool IsOpen { get; private set; }

    public SceneObject TrashAnchor => trashAnchor ?? Object;

    /// <summary>Opens or closes it.</summary>
    public void ChangeStatus(bool openTheTray)
    {
        IsOpen = openTheTray;
        InteractionText = IsOpen ? EInteractionText.Close : EInteractionText.Open;
        Tween.KillAll(this);
        Tween.Value(this, openness, IsOpen ? 1 : 0, animationDuration, Pose).Eased(IsOpen ? Ease.OutCirc : Ease.InCirc);
    }

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        ChangeStatus(!IsOpen);
        Interact(playFeedback: false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.Open;
        seatBack = Object.GetInParents<SeatObjectBehavior>();
        seatBack?.Moved += () => Pose(openness);
    }

    /// <summary>Takes the back rest's recline out, so that what stands on the tray stays level.</summary>
    void Pose(float share)
    {
        openness = share;
        Object.LocalEuler = Vector3.UnitX * (share * (baseOpenAngle - (seatBack?.Object.LocalEuler.X ?? 0)));
    }
}
