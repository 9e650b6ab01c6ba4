using Sunmerra.Cabin;

namespace Sunmerra.Emergencies;

/// <summary>A place for emergency equipment on the wall, which is bare until there is some.</summary>
public abstract class EquipmentPlace : ReleaseAreaGrid
{
    /// <summary>What carries the equipment: a shelf, or clips.</summary>
    [Authored] SceneObject fixture = null!;

    /// <summary>Shows what carries the equipment.</summary>
    public void FitOut() => fixture.SetActive(true);

    public override void Initialize()
    {
        base.Initialize();
        FitOut();
    }
}
