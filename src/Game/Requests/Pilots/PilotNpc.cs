using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>A pilot, who asks for one thing at a time, or faints.</summary>
public sealed class PilotNpc : Component
{
    /// <summary>Turns to the door, takes what is brought and slumps in the seat.</summary>
    [Child(".")] PilotAnimator acting = null!;

    [Child(".")] NpcBubbleController bubbleController = null!;

    Scope? asking;

    /// <summary>Raised when a request has been fulfilled, in whatever way.</summary>
    public event Action<PilotRequestType>? OnRequestCompleted;

    public PilotRequestType CurrentRequest { get; private set; }

    /// <summary>The catalogue's row for what is asked.</summary>
    public PilotRequestDefinition? ActiveDefinition { get; private set; }

    public bool IsRequestActive => CurrentRequest != PilotRequestType.None;

    public bool IsFainted { get; private set; }

    /// <summary>Whether any pilot is asking for this.</summary>
    public static bool HasActiveRequest(PilotRequestType type) =>
        type != PilotRequestType.None && Cockpit.Pilots.Exists(point => point.Pilot.CurrentRequest == type);

    /// <summary>Asks for something, in place of any earlier request. A fainted pilot asks only for first aid.</summary>
    public void StartRequest(PilotRequestType type)
    {
        if (type == PilotRequestType.FirstAidKit) SetFainted(true);
        else if (type == PilotRequestType.None || IsFainted) return;
        SetRequest(type);
    }

    /// <summary>Faints.</summary>
    public void StartFirstAidRequest() => StartRequest(PilotRequestType.FirstAidKit);

    /// <summary>Enjoys what was asked for, or comes round. Anything else than the present request is ignored.</summary>
    public void CompleteRequest(PilotRequestType type)
    {
        if (!IsRequestActive || type != CurrentRequest) return;
        string state = ActiveDefinition?.ConsumeStateName ?? "";
        SetRequest(PilotRequestType.None);
        if (type == PilotRequestType.FirstAidKit)
        {
            SetFainted(false);
            acting.GiveThanks();
        }
        else
        {
            acting.PlayConsume(type, state);
        }
        OnRequestCompleted?.Invoke(type);
    }

    /// <summary>Stops asking, without a word to anybody.</summary>
    public void CancelRequest(bool keepFainted)
    {
        if (!IsRequestActive) return;
        if (CurrentRequest == PilotRequestType.FirstAidKit && !keepFainted) SetFainted(false);
        SetRequest(PilotRequestType.None);
        acting.StopConsuming();
    }

    /// <summary>Slumps or sits up, whatever the request is.</summary>
    public void SetFainted(bool fainted)
    {
        IsFainted = fainted;
        acting.SetFainted(fainted);
    }

    protected override void OnDestroy() => asking?.Dispose();

    void SetRequest(PilotRequestType type)
    {
        (CurrentRequest, ActiveDefinition) = (type, PilotRequestCatalogSo.TryGet(type, out var row) ? row : null);
        bubbleController.ShowIconBubble(ActiveDefinition?.GetIcon(IconVariant.Colored));
        acting.SetAsking(IsRequestActive && !IsFainted);
        asking?.Dispose();
        asking = IsRequestActive ? new Scope() : null;
        if (asking is not null) World.First<CockpitDoorCloser>()?.HoldOpen(asking);
    }

    // Nothing here calls what follows.

    /// <summary>For clips in which the pilot calls out. The bubble does the calling, so nothing follows.</summary>
    public void CallPlayer()
    {
    }
}

/// <summary>A fainted pilot got no first aid.</summary>
public readonly record struct PilotFirstAidTaskFailed(PilotNpc? Pilot);
