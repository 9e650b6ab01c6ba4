using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>A sick bag in the hands. Handing it over ends the emergency for everybody who is sick.</summary>
public sealed class VomitBagHoldable : EmergencyHoldable
{
    /// <summary>Releases until one counts as handing it over; 2 for a bag that is first put into its pocket.</summary>
    [Authored(Min = 1)] int holdCount = 2;

    public override void Release()
    {
        base.Release();
        if (--holdCount > 0) return;
        PutAway();
        EventManager.Trigger(new VomitResult(GoodVomit: true));
    }

    protected override void OnEnable() => EventManager.Subscribe<VomitResult>(_ => TakeAway(), WhileEnabled);
}
