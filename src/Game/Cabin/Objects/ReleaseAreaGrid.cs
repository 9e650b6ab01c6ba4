using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// A place where the player puts down what is held or parks what is pushed, on a small grid of cells.
/// </summary>
public class ReleaseAreaGrid : BaseObject
{
    /// <summary>
    /// An entry of this name is a placeholder among the allowed classes, replaced by the class that a task brings. No
    /// content has one.
    /// </summary>
    const string Placeholder = "FirstAidPointRelease";

    /// <summary>Degrees from an area's own direction within which the player is turned that way.</summary>
    const float TurnedTo = 45;

    static readonly (string NamePart, OrderType Order)[] OrdersByItem =
    [
        (Consts.ServeItemTypeKeys.WaterBottle, OrderType.Serving), (Consts.ServeItemTypeKeys.Napkin, OrderType.Napkin),
        .. Extra.All.Select(extra => (extra.ClassWord, extra.Order)),
    ];

    /// <summary>The space in which the grid lies; by default the area's own.</summary>
    [Authored] SceneObject? gridOrigin;

    /// <summary>A cell's metres along x and z.</summary>
    [Authored] Vector2 cellSize = new(0.5f);

    /// <summary>The middle of the grid in its origin's space.</summary>
    [Authored] Vector3 startOffest;

    /// <summary>Cells along x.</summary>
    [Authored(Min = 1)] int gridWidth = 1;

    /// <summary>Cells along z.</summary>
    [Authored(Min = 1)] int gridHeight = 1;

    /// <summary>What placed things are put under; by default the area itself.</summary>
    [Authored] SceneObject? releasedParent;

    /// <summary>What shows the place while it waits; its particles, if any, are played.</summary>
    [Authored] SceneObject? holoParticle;

    /// <summary>Metres within which it takes, or offers to take, its first allowed class.</summary>
    [Authored(Min = 0)] float releaseDistance = 1.5f;

    /// <summary>A docked item becomes a child of the area's parent.</summary>
    [Authored] bool makeChild = true;

    /// <summary>How a docked item is turned.</summary>
    [Authored] ReleaseRotationSetting objectRotation;

    /// <summary>How the player is turned when a tool with a locked facing docks here.</summary>
    [Authored] ReleaseRotationSetting characterRotation;

    CellGrid? cells;

    /// <summary>Raised for every item that docks.</summary>
    public event Action<BaseObject, ReleaseAreaGrid>? OnItemReleased;

    /// <summary>The exact classes that it accepts; none means all.</summary>
    [Authored] public List<string> AllowedObjectTypeNames { get; set; } = [];

    /// <summary>Whether it is destroyed once used.</summary>
    [Authored] public bool SetToDestroy { get; set; } = true;

    /// <summary>Whether coming near is enough, without aiming at it.</summary>
    [Authored] public bool AutoRelease { get; set; }

    /// <summary>The next activation of its class passes it over. Arming sets this.</summary>
    [Authored] public bool WillSkipFirst { get; set; }

    /// <summary>Further activations to be passed over.</summary>
    [Authored] public int UnlockOrder { get; set; }

    /// <summary>A docked item takes the area's rotation, unless the object rotation applies.</summary>
    [Authored] public bool ForceRotate { get; set; }

    /// <summary>Whether something has docked here. Such an area takes no more until it is cleared.</summary>
    public bool IsReleased { get; set; }

    /// <summary>Whether it notices what is brought near, in areas that release by themselves.</summary>
    public bool IsArmed { get; set; }

    /// <summary>Whether a task wants it and nothing has docked yet.</summary>
    public bool IsWaiting => !IsReleased && TaskManager.Instance.IsObjectActive(this);

    /// <summary>The held item is applied here, by keeping the button down, and stays in the hands.</summary>
    public virtual bool UseWithoutReleasing => false;

    protected override Color HighlightColor => Red;

    protected override EInteractionText DefaultText => EInteractionText.Release;

    /// <summary>The working front of a docked item, in its own space.</summary>
    protected virtual Vector3 DockedFrontAxis => Vector3.UnitZ;

    /// <summary>Whether coming near releases by itself; otherwise it only offers the release button.</summary>
    protected virtual bool AllowsAutoRelease => true;

    CellGrid Cells => cells ??= new(gridWidth, gridHeight);

    public override void Initialize()
    {
        base.Initialize();
        SetShapeEnabled(true);
        WillSkipFirst = true;
        IsArmed = true;
        ShowHologram(true);
    }

    /// <summary>Lets one turn go by, if it still has to. Areas of one class can take turns in this way.</summary>
    public override bool TrySkipTurn()
    {
        if (!WillSkipFirst) return false;
        if (UnlockOrder >= 1) UnlockOrder--;
        else WillSkipFirst = false;
        return true;
    }

    public override void GoDark() => Deactivate();

    /// <summary>Withdraws it as a task's target.</summary>
    public virtual void Deactivate()
    {
        SetGuidanceVisible(false);
        OfferManualRelease(false);
    }

    /// <summary>Ends its use, and unless it is to be kept, its life.</summary>
    public override void Dispose()
    {
        DisableIndicator();
        if (!SetToDestroy) return;
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        Object.Destroy();
    }

    /// <summary>Shows or hides marker and hologram together.</summary>
    public void SetGuidanceVisible(bool visible)
    {
        if (visible) EnableIndicator();
        else DisableIndicator();
        ShowHologram(visible);
    }

    /// <summary>Whether it accepts this exact class.</summary>
    public bool IsObjectTypeAllowed(BaseObject? thing) => thing is not null
        && (AllowedObjectTypeNames.Count == 0 || AllowedObjectTypeNames.Contains(thing.GetType().Name));

    /// <summary>Where a kind refuses single items of an allowed class.</summary>
    public virtual bool IsHeldObjectAllowed(IHoldable heldItem) => true;

    /// <summary>Adds a class to those it accepts, or puts it where its place is kept.</summary>
    public void EnsureAllowedHoldableType(string? typeName)
    {
        if (string.IsNullOrEmpty(typeName)) return;
        AllowedObjectTypeNames = [.. AllowedObjectTypeNames.Select(name => name == Placeholder ? typeName : name)];
        if (!AllowedObjectTypeNames.Contains(typeName)) AllowedObjectTypeNames.Add(typeName);
    }

    /// <summary>The order that it serves, judged by its first allowed class.</summary>
    public virtual OrderType GetOrderType() => AllowedObjectTypeNames is [var first, ..]
        ? Array.Find(OrdersByItem, row => first.Contains(row.NamePart, StringComparison.Ordinal)).Order
        : OrderType.None;

    /// <summary>Moves an item from the hands into the next free cell.</summary>
    public void Dock(SceneObject item)
    {
        item.SetParent(makeChild ? Object.Parent : null, keepWorldPose: true);
        item.Position = GetSnappedPosition(item.Position);
        item.Rotation = ResolveObjectRotation(ForceRotate ? Object.Rotation : Quaternion.Identity);
        item.Get<PushableObject>()?.SetReleaseCharacterRotation(ResolveCharacterRotation());
    }

    /// <summary>Takes the next free cell and gives its place; a full grid gives the place that it was given.</summary>
    public Vector3 GetSnappedPosition(Vector3 position)
    {
        (int x, int z) = GetFirstEmptyCellIndex();
        if (x < 0) return position;
        IsReleased = true;
        OccupyCell(x, z);
        return GetPositionFromIndex(x, z);
    }

    /// <summary>The next free cell, or (-1, -1).</summary>
    public (int X, int Z) GetFirstEmptyCellIndex() => Cells.FirstEmpty();

    public void OccupyCell(int x, int z) => Cells.Set(x, z, taken: true);

    public void FreeCell(int x, int z) => Cells.Set(x, z, taken: false);

    /// <summary>A cell's place in the world.</summary>
    public Vector3 GetPositionFromIndex(int x, int z)
    {
        var offset = Cells.FromMiddle(x, z) * cellSize;
        return (gridOrigin ?? Object).ToWorld(startOffest + new Vector3(offset.X, 0, offset.Y));
    }

    /// <summary>The rotation of a docked item, given what it would have without the object rotation.</summary>
    public Quaternion ResolveObjectRotation(Quaternion otherwise) => objectRotation.Resolve(Object) is { } facing
        ? facing * Quaternion.Inverse(Rotations.Look(DockedFrontAxis))
        : otherwise;

    /// <summary>How the player is to face when next pushing what docks here, if the area says so.</summary>
    public Quaternion? ResolveCharacterRotation() => characterRotation.Resolve(Object);

    /// <summary>Frees every cell.</summary>
    public void ClearOccupancyForReuse()
    {
        IsReleased = false;
        Cells.Clear();
    }

    /// <summary>Frees every cell and destroys what was left here.</summary>
    public void ResetGridForNewServe()
    {
        if (!this.IsAlive()) return;
        ClearOccupancyForReuse();
        foreach (var child in GetReleasedParent().Children)
            if (child != holoParticle && child.Get<ReleaseAreaGrid>() is null)
                child.Destroy();
    }

    /// <summary>What placed things are put under.</summary>
    public SceneObject GetReleasedParent() => releasedParent ?? Object;

    /// <summary>Tells the listeners that an item has docked.</summary>
    public void NotifyItemReleased(BaseObject released)
    {
        OnItemReleased?.Invoke(released, this);
        ShowHologram(false);
        OnPassengerItemReleased(released);
    }

    /// <summary>Offers itself to the release button, or withdraws.</summary>
    public void OfferManualRelease(bool offer)
    {
        if (offer) ReleaseButton.Instance.SetManualReleaseArea(this);
        else ReleaseButton.InstanceIfExists?.ClearManualReleaseArea(this);
    }

    /// <summary>Hears how far the held item has been applied here, from 0 to 1.</summary>
    public virtual void OnUseProgress(float progress)
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetShapeEnabled(false);
        ShowHologram(false);
    }

    protected override void OnDisable() => OfferManualRelease(false);

    protected override void Step()
    {
        if (!IsArmed || !AutoRelease || Interactor.InstanceIfExists is not { } hands) return;

        bool isNear = IsBroughtNear(hands);
        OfferManualRelease(isNear && !AllowsAutoRelease);
        if (isNear && AllowsAutoRelease) hands.ForceEndHold(this);
    }

    /// <summary>Called after each docking.</summary>
    protected virtual void OnPassengerItemReleased(BaseObject released)
    {
    }

    /// <summary>Whether what the player pushes or holds is of its first allowed class, and has arrived.</summary>
    bool IsBroughtNear(Interactor hands)
    {
        BaseObject? brought = hands.IsPushing ? hands.Pushing : hands.GetHeldObject();
        if (brought is null || AllowedObjectTypeNames is not [var first, ..] || brought.GetType().Name != first)
            return false;

        // Whoever stands here holds it beyond the place. That is good enough, but it must not go behind their back.
        bool isBeyond = brought is HoldableObject { IsCarriedFarAhead: true } && IsWithinReach(hands.Object)
            && Maths.Angle(hands.Object.Forward, Object.Forward) < TurnedTo;
        return IsWithinReach(brought.Object) || isBeyond;
    }

    bool IsWithinReach(SceneObject thing) => Vector3.Distance(thing.Position, Object.Position) <= releaseDistance;

    void ShowHologram(bool shown)
    {
        holoParticle?.SetActive(shown);
        if (shown) holoParticle?.GetInChildren<Particles>()?.Play();
    }

    // Nothing here calls what follows.

    /// <summary>Adds an object's class to those it accepts.</summary>
    public void AddObject(BaseObject? thing) => EnsureAllowedHoldableType(thing?.GetType().Name);
}
