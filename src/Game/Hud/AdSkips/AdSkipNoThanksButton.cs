using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Hud;

/// <summary>Declines the offer of an ad or gems, which gives up the task that waits for the missing supply.</summary>
public sealed class AdSkipNoThanksButton : LocalSingleton<AdSkipNoThanksButton>
{
    /// <summary>The words on it.</summary>
    [Authored] string label = "No Thanks";

    [Child("NoThanks")] ActionPrompt button = null!;

    /// <summary>Leaves it to the drop point under the crosshair; without one, the first blocked task fails.</summary>
    public void OnPressed()
    {
        if (Interactor.InstanceIfExists is not { IsHolding: false } hands) return;
        var target = InteractionAvailability.ResolveEffectiveTarget(hands.Current);
        if (hands.IsPushing && !AdSkipBucketResolver.AllowsAdSkipUiWhilePushing(target)) return;

        AdSkipUi.HideAll();
        if (target is IAdSkipOffer offer) offer.Decline();
        else TaskRunner.FindInstance()?.RejectAdSkipForBlockedTask();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        button.Describe(label, null);
        button.Button.Clicked.Add(OnPressed);
    }

    protected override void Step()
    {
        if (button.IsActive && button.TakeKeyPress()) OnPressed();
    }
}
