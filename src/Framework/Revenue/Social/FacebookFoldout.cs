/*
 * Builds the tester's Facebook buttons, each calling IFacebookService directly.
 */
using Tervani.Tester;

namespace Tervani.Revenue;

/// <summary>Starts the social network's kit, logs in and out, and sends an event.</summary>
public sealed class FacebookFoldout : ITesterGUIFoldout
{
    public string Name => "Facebook";

    public void FillContent(IElementFactory factory)
    {
        // Without the service the foldout stays empty.
        if (Core.GetService<IFacebookService>() is not { } service) return;
        factory.AddSubFactory("Initialize").AddButton("Initialize", service.InitializeSdk);

        var login = factory.AddSubFactory("Login");
        login.AddButton("Is Login In", () => factory.LogResult($"FACEBOOK LOGGED IN? :: {service.IsLoggedIn}"));
        // Asks with an empty permission list. The answer comes later through the callback, so it
        // goes to the log; it is never called while the kit is down.
        login.AddButton("Login", () => service.FacebookLogin([], result =>
            Log.Info($"FACEBOOK LOGGED IN? :: {result.IsLoggedIn} whole result {result}")));
        login.AddButton("Logout", service.FacebookLogout);

        factory.AddSubFactory("Events").AddButton("Send test event", () => service.LogEvent("Test event"));
    }
}
