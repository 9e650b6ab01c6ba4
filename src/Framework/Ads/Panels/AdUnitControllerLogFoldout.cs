/*
 * Writes a line into a tester log for each controller event it listens to. The constructor makes
 * the subscriptions, and the factory's Destroyed event takes them back, so that the controller
 * does not go on holding and feeding the log of a closed panel. Finished is handled apart from the
 * others because it brings a result, whose details go into the line.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>A log that any panel can add, and that writes down a controller's events by itself.</summary>
public sealed class AdUnitControllerLogFoldout<T> : IGetVisualElement where T : IAdResult
{
    readonly ILogFoldout log;

    public AdUnitControllerLogFoldout(IElementFactory factory, IAdUnitController<T> controller)
    {
        log = factory.GetLogFoldout("Logs");
        log.Capacity = int.MaxValue;
        Listen("Ready", line => controller.Ready += line, line => controller.Ready -= line);
        Listen("PrepareFailed", line => controller.PrepareFailed += line, line => controller.PrepareFailed -= line);
        Listen("WillShow", line => controller.WillShow += line, line => controller.WillShow -= line);
        Listen("Showing", line => controller.Showing += line, line => controller.Showing -= line);
        Listen("ShowFailed", line => controller.ShowFailed += line, line => controller.ShowFailed -= line);
        Listen("Clicked", line => controller.Clicked += line, line => controller.Clicked -= line);
        controller.Finished += LogFinished;
        factory.Destroyed += () => controller.Finished -= LogFinished;

        // Takes a pair of lambdas because a C# event cannot be passed as a value. Both receive the
        // one delegate held in line, so the removal matches the subscription.
        void Listen(string name, Action<Action> subscribe, Action<Action> unsubscribe)
        {
            Action line = () => log.LogIncoming($"{name} event");
            subscribe(line);
            factory.Destroyed += () => unsubscribe(line);
        }
    }

    public Element GetVisualElement() => log.GetVisualElement();

    /// <summary>
    /// The rewarded part appears only for results of that kind, and a result without a provider
    /// type leaves the second line empty.
    /// </summary>
    void LogFinished(T result) => log.LogIncoming($"Finished Success:{result.WasSuccess} "
        + (result is IRewardedAdResult rewarded ? $"Rewarded:{rewarded.WasRewarded} " : "")
        + $"Clicked:{result.WasClicked} \n{result.ProviderType?.Name}");
}
