using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Shows things only between take-off and landing.</summary>
public sealed class FakeSkyVisibilityController : Component
{
    /// <summary>What there is to see in the air.</summary>
    [Authored] List<SceneObject> targets = [];

    public void SetTargetsActive(bool active) => targets.ForEach(target => target.SetActive(active));

    protected override void OnCreate() => SetTargetsActive(false);

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.TakeoffStarted, () => SetTargetsActive(true), WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.LandingStarted, () => SetTargetsActive(false), WhileEnabled);
    }
}
