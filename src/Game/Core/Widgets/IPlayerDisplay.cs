namespace Sunmerra.Core;

/// <summary>What lies over the player's view, as far as the floors below the screens have a say in it.</summary>
public interface IPlayerDisplay
{
    /// <summary>The display of the loaded scenes, if they have one.</summary>
    static IPlayerDisplay? Current => World.First<IPlayerDisplay>(includeInactive: true);

    void FadeToBlack(float duration);

    void FadeFromBlack(float duration);

    /// <summary>Fades to black, and begins to fade back so many seconds later.</summary>
    void SetBlackForSeconds(float duration);

    /// <summary>Fades the route and the satisfaction bar in or out.</summary>
    void SetProgressHudVisible(bool isVisible);

    /// <summary>The same for the route alone.</summary>
    void SetFlightInfoVisible(bool isVisible);

    /// <summary>Names the key for a greeting or a goodbye, in place of the tasks.</summary>
    void SetGreetingTutorialVisible(bool visible, bool isGoodbye = false);

    void EnabledCrosshair(bool enabled);

    void ShowInterphoneUI();

    /// <summary>Closes the interphone's panel without an announcement, if it is still open.</summary>
    void DismissInterphoneUI();

    /// <summary>Makes sure that a lesson can be seen.</summary>
    void PrepareForBlockingTutorial();
}
