using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.DutyFree;

/// <summary>
/// The stock of one product on the table. Each child is a unit of it; with a visual root, or without children, the
/// stock is only a number.
/// </summary>
public sealed class DutyFreeProductSlot : Component
{
    /// <summary>Seconds of a unit's way to the customer's hand.</summary>
    public const float SecondsToGive = 0.4f;

    /// <summary>What stands for all units while there are any.</summary>
    [Authored] SceneObject? visualRoot;

    /// <summary>The units of a stock that is only a number.</summary>
    [Authored(Min = 0)] int initialStock = 8;

    readonly List<Unit> units = [];
    int remainingStock;

    /// <summary>What it holds.</summary>
    [Authored] public DutyFreeProductType ProductType { get; private set; } = DutyFreeProductType.Perfume;

    public bool UsesChildStock => units.Count > 0;

    public int AvailableStock => UsesChildStock ? OnShelf().Count : remainingStock;

    public bool HasStock => AvailableStock > 0;

    /// <summary>Fills it again.</summary>
    public void ResetStock()
    {
        SetRemaining(initialStock);
        foreach (var (thing, position, rotation, scale) in units.Where(unit => unit.Thing.IsAlive()))
        {
            Tween.KillAll(thing);
            thing.SetParent(Object, keepWorldPose: false);
            (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (position, rotation, scale);
            thing.SetActive(true);
        }
    }

    /// <summary>
    /// Puts a unit into a hand, which then puts it away. The call at its arrival comes even if it is lost on the way.
    /// </summary>
    public bool TryConsume(SceneObject hand, Action onArrived)
    {
        if (!TryTakeStockVisual(out var unit)) return false;
        if (unit is null)
        {
            onArrived();
            return true;
        }

        PlayerHands.Instance.Pass(unit, hand, SecondsToGive);
        Tween.After(unit, SecondsToGive, onArrived).OnKilled(onArrived);
        Tween.After(unit, SecondsToGive + Figure.SecondsToCarry, () => PutAside(unit));
        return true;
    }

    /// <summary>Takes a unit out, and gives what is seen of it, if anything is.</summary>
    public bool TryTakeStockVisual(out SceneObject? unit)
    {
        unit = null;
        if (!HasStock) return false;
        unit = UsesChildStock ? Chance.Pick(OnShelf()).Thing : visualRoot?.Clone(Object);
        unit?.SetParent(null, keepWorldPose: true);
        SetRemaining(remainingStock - 1);
        return true;
    }

    protected override void OnCreate()
    {
        if (visualRoot is null)
            units.AddRange(Object.Children.Select(
                child => new Unit(child, child.LocalPosition, child.LocalRotation, child.LocalScale)));
        ResetStock();
    }

    List<Unit> OnShelf() => units.FindAll(unit => unit.Thing.IsAlive() && unit.Thing.Parent == Object);

    void SetRemaining(int count)
    {
        remainingStock = count;
        visualRoot?.SetActive(count > 0);
    }

    void PutAside(SceneObject unit)
    {
        if (UsesChildStock) unit.SetActive(false);
        else unit.Destroy();
    }

    sealed record Unit(SceneObject Thing, Vector3 Position, Quaternion Rotation, Vector3 Scale);
}
