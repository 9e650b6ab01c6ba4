using Engine.Figures;
using Engine.Ways;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Stands in the doorway behind the supplies that have just been ordered, waves, and leaves.</summary>
public sealed class Caterer : Component
{
    const float WaveSeconds = 2.4f;
    const float BlendSeconds = 0.3f;

    /// <summary>His body, which is inactive while he is away.</summary>
    [Authored] Figure figure = null!;

    /// <summary>Plays his states "Wave" and "Walk".</summary>
    [Authored] Animator animator = null!;

    /// <summary>Takes him down the bridge.</summary>
    [Authored] Walker walker = null!;

    protected override void OnEnable() =>
        EventManager.Subscribe(Consts.EventNames.OrderRequested, () => Run(Visit()), WhileEnabled);

    IEnumerator<Wait> Visit()
    {
        figure.Object.SetPose(Object.Position, Object.Rotation);
        figure.Object.SetActive(true);
        animator.Play("Wave");
        yield return Wait.Seconds(WaveSeconds);

        animator.CrossFade("Walk", BlendSeconds);
        walker.GoTo(BridgeController.Instance.SpawnPoint.Position);

        // The passengers will need the bridge, so he is gone as soon as nobody looks.
        while (figure.Skin.IsSeen && (walker.IsWayPending || walker.RemainingDistance > 1))
            yield return Wait.NextFrame();
        figure.Object.SetActive(false);
    }
}
