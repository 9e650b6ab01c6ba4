using Engine.Interface;
using Sunmerra.Progress;
using static Sunmerra.Progress.WorldMapCollectionConfigSO;

namespace Sunmerra.Hub;

/// <summary>Drops in once for each region that is complete, unless its gift is taken before its turn.</summary>
public sealed class CompletionBanner : Component
{
    /// <summary>Units above its place from which it drops.</summary>
    [Authored] float dropFromOffsetY = 80;

    /// <summary>Real seconds of the drop.</summary>
    [Authored(Min = 0)] float dropDuration = 0.55f;

    /// <summary>Real seconds that it stays.</summary>
    [Authored(Min = 0)] float visibleDuration = 2.5f;

    /// <summary>Real seconds of rising out again.</summary>
    [Authored(Min = 0)] float hideDuration = 0.35f;

    [Child(".")] Label regionText = null!;

    Queue<GroupDefinition> waiting = [];
    Tween? showing;

    /// <summary>Names these regions one after another.</summary>
    public void Announce(IEnumerable<GroupDefinition> regions)
    {
        Stop();
        waiting = new(regions);
        ShowNext();
    }

    /// <summary>Goes away at once, with all that was yet to be named.</summary>
    public void Stop() => Object.SetActive(false);

    protected override void OnDisable() => showing?.Kill();

    void ShowNext()
    {
        while (waiting.TryDequeue(out var region))
        {
            if (!WorldMapCollectionService.IsGroupClaimable(region))
                continue;
            Drop($"COMPLETED {region.DisplayName.ToUpperInvariant()}");
            return;
        }
        Stop();
    }

    void Drop(string words)
    {
        var above = new Vector3(0, -dropFromOffsetY, 0);
        (regionText.Text, Object.LocalPosition) = (words, above);
        Object.SetActive(true);
        showing = new Sequence(this)
            .Append(Object.TweenLocalMove(Vector3.Zero, dropDuration).Eased(Ease.OutBounce))
            .Pause(visibleDuration)
            .Append(Object.TweenLocalMove(above, hideDuration).Eased(Ease.InBack))
            .Unscaled()
            .OnComplete(ShowNext);
    }
}
