using Sunmerra.Passengers;
using Sunmerra.Requests;

namespace Sunmerra.Emergencies;

/// <summary>The part of the flight display that times emergencies.</summary>
public interface IEmergencyDisplay
{
    /// <summary>The display of the loaded scenes, if they have one.</summary>
    static IEmergencyDisplay? Current => World.First<IEmergencyDisplay>(includeInactive: true);

    void ShowFireCountdown(FireArea fireArea);

    /// <summary>0 while that countdown is hidden.</summary>
    float GetFireCountdownRemainingSeconds();

    void ShowTurbulenceCountdown(NpcPassenger passenger);

    /// <summary>The screen flashes red with it.</summary>
    void ShowVomitingCountdown();

    void ShowPilotFirstAidCountdown(PilotNpc pilot);

    /// <summary>A countdown has appeared or gone.</summary>
    void NotifyCountdownVisibility(bool isVisible);
}
