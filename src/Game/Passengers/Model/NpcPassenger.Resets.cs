using Sunmerra.Core;

namespace Sunmerra.Passengers;

public sealed partial class NpcPassenger
{
    /// <summary>Forgets the last flight: no assignment, no task, no prop.</summary>
    public void ResetForNewFlight()
    {
        ClearAssignment();
        DisableAllOptionalSystems();
        OnInitialized?.Invoke();
    }

    /// <summary>Ends every presentation and hides every prop.</summary>
    public void DisableAllOptionalSystems()
    {
        Suitcase.HideSuitcase();
        CancelPosePresentations();
        Props.HideAll();
        Serve.InitOrder();
    }

    /// <summary>Lets the profile, once written, take effect.</summary>
    public void ApplyAssignedProfile()
    {
        Suitcase.EnsureForProfile();
        Serve.InitOrder();
    }

    /// <summary>Makes the passenger available for a new boarding, wherever the last one left them.</summary>
    public void ResetBoardingState()
    {
        Movement.Abandon();
        ClearAssignment();
        WrongSeatPoint = null;
        CancelPosePresentations();
    }

    /// <summary>Prepares a passenger who is being lined up at the bridge.</summary>
    public void ResetForSpawn()
    {
        Movement.ForgetLeavePath();
        (MovementInitialized, IsEnd, WasGreetedThisBoarding, WasFarewelledThisBoarding) = (false, false, false, false);
        Interactable.ResetForSpawn();
    }

    protected override void OnCreate() =>
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileAlive);

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType == ESceneType.GameLevel)
            ResetForNewFlight();
    }

    void ClearAssignment() =>
        (RuntimeProfile, IsInTask, IsOfferBubbleActive) = (PassengerRuntimeProfile.Empty, false, false);
}
