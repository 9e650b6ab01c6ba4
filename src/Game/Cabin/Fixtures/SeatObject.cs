using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>
/// A broken back rest that hangs back from the start. Raising it is silent and scores nothing. No scene here has one.
/// </summary>
public sealed class SeatObject : SeatBack
{
    protected override ESoundType DefaultPrimarySound => ESoundType.None;

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
        TipBackWithOccupant();
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        RaiseWithOccupant();
        base.Interact();
    }

    protected override void OnStart() => TipBack();
}
