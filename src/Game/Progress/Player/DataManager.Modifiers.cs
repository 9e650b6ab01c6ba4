using Sunmerra.Books;
using Sunmerra.Core;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Progress;

// What makes the coming flight a special one.
public sealed partial class DataManager
{
    /// <summary>What the inventory holds for each comfort pack.</summary>
    [Authored] InventoryItemSO comfortPack = null!;

    /// <summary>What it holds for each emergency pack.</summary>
    [Authored] InventoryItemSO emergencyPack = null!;

    /// <summary>What a celebrity flight is worth, and who is on it.</summary>
    [Authored] public CelebrityFlightConfigSO CelebrityFlightConfig { get; init; } = new();

    /// <summary>What the boost before a flight is worth.</summary>
    [Authored] public PreFlightBoostConfigSO PreFlightBoostConfig { get; init; } = null!;

    /// <summary>Whether the coming or running flight carries celebrities.</summary>
    public bool IsCelebrityFlight { get; private set; }

    public int CelebrityPassengerCount => CelebrityFlightConfig.PassengerCount;

    /// <summary>Whether the coming or running flight is boosted.</summary>
    public bool IsPreFlightBoost { get; private set; }

    /// <summary>Whether a comfort pack is open for this flight.</summary>
    public bool IsComfortPackActiveThisFlight { get; private set; }

    /// <summary>Whether an emergency pack is open for this flight.</summary>
    public bool IsEmergencyPackActiveThisFlight { get; private set; }

    /// <summary>Whether the tablet makes an offer before the coming flight.</summary>
    public bool ShouldShowCelebrityFlightPopup() => CelebrityFlightConfig.ShouldTriggerAtLevel(SceneLevel);

    /// <summary>Makes the coming flight a celebrity flight, with its buffs, or an ordinary one.</summary>
    public void SetCelebrityFlight(bool active)
    {
        IsCelebrityFlight = active;
        SetFlightBuffs(CelebrityFlightConfig, active);
    }

    /// <summary>Switches the boost and its buffs on or off.</summary>
    public void SetPreFlightBoost(bool active)
    {
        IsPreFlightBoost = active;
        SetFlightBuffs(PreFlightBoostConfig, active);
    }

    /// <summary>Opens a comfort pack for this flight, unless one is open. False when there is none to open.</summary>
    public bool TryUseComfortPackForBriefing()
    {
        if (IsComfortPackActiveThisFlight || !CanOpen(comfortPack)) return IsComfortPackActiveThisFlight;
        IsComfortPackActiveThisFlight = true;
        ContentManager.Instance.NotifyComfortPackStateChanged();
        return true;
    }

    /// <summary>The same for an emergency pack.</summary>
    public bool TryUseEmergencyPackForBriefing()
    {
        if (IsEmergencyPackActiveThisFlight || !CanOpen(emergencyPack)) return IsEmergencyPackActiveThisFlight;
        IsEmergencyPackActiveThisFlight = true;
        ContentManager.Instance.NotifyEmergencyPackStateChanged();
        return true;
    }

    /// <summary>
    /// Ends the open comfort pack's flight. It is used up if a guest's wish was met out of it. Until then the player
    /// owns it, as a flight can begin anew.
    /// </summary>
    public void ResetComfortPackFlightState()
    {
        if (IsComfortPackActiveThisFlight)
            UseUp(comfortPack, SpecialRequestDatabaseSo.Load()!.Entries.Select(wish => wish.SatisfactionType));
        IsComfortPackActiveThisFlight = false;
    }

    /// <summary>The same for the emergency pack, which is used up if its equipment has helped.</summary>
    public void ResetEmergencyPackFlightState()
    {
        if (IsEmergencyPackActiveThisFlight)
            UseUp(emergencyPack, [ExtinguishFire, TurbulenceFirstAid, GiveVomitBag, PilotFirstAidKit]);
        IsEmergencyPackActiveThisFlight = false;
    }

    static void UseUp(InventoryItemSO pack, IEnumerable<SatisfactionType> deeds)
    {
        var done = FlightScore.Current.View().SuccessCounts;
        if (deeds.Any(done.ContainsKey)) InventorySystem.Instance.RemoveItem(pack, 1);
    }

    /// <summary>Celebrities find everything on board without a pack.</summary>
    bool CanOpen(InventoryItemSO pack) => !IsCelebrityFlight && InventorySystem.Instance.GetItemAmount(pack) > 0;

    static void SetFlightBuffs(FlightBuffConfigSO config, bool active) =>
        BuffService.SetSource(config, active ? config.BuildBuffTotals() : []);
}
