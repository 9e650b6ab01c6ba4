using Engine.Interface;
using Sunmerra.Emergencies;
using Sunmerra.Passengers;
using Sunmerra.Requests;

namespace Sunmerra.Hud;

// The countdowns of emergencies. While one shows, the route and the banner make way for it.
public sealed partial class IngameUIManager : IEmergencyDisplay
{
    const int RedPulses = 3;
    const float RedFade = 0.35f;

    [Child] FireCountdown fireCountdown = null!;
    [Child] TurbulenceCountdown turbulenceCountdown = null!;
    [Child] VomitingCountdown vomitingCountdown = null!;
    [Child] PilotFirstAidCountdown pilotFirstAidCountdown = null!;
    [Child("RedFlash")] Group redFlashCanvasGroup = null!;
    [Child] Group bannerPlace = null!;

    int visibleCountdowns;

    public void ShowFireCountdown(FireArea fireArea)
    {
        fireCountdown.SetActiveFireArea(fireArea);
        fireCountdown.Object.SetActive(true);
    }

    public float GetFireCountdownRemainingSeconds() => fireCountdown.IsActive ? fireCountdown.GetRemainingSeconds() : 0;

    public void ShowTurbulenceCountdown(NpcPassenger passenger)
    {
        turbulenceCountdown.SetTargetPassenger(passenger);
        turbulenceCountdown.Object.SetActive(true);
    }

    public void ShowVomitingCountdown()
    {
        vomitingCountdown.Object.SetActive(true);
        redFlashCanvasGroup.Alpha = 0;
        redFlashCanvasGroup.TweenAlpha(1, RedFade).Looped(2 * RedPulses, Looping.BackAndForth);
    }

    public void ShowPilotFirstAidCountdown(PilotNpc pilot)
    {
        pilotFirstAidCountdown.SetPilot(pilot);
        pilotFirstAidCountdown.Object.SetActive(true);
    }

    public void NotifyCountdownVisibility(bool isVisible)
    {
        visibleCountdowns += isVisible ? 1 : -1;
        bannerPlace.Alpha = visibleCountdowns == 0 ? 1 : 0;
        if (isGameLevelScene) newFlightPanel.IfAlive()?.SetActive(visibleCountdowns == 0);
    }
}
