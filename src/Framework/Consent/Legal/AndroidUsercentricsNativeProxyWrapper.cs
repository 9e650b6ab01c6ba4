/*
 * Forwards consent calls to a Java singleton, asked for anew with each call, and passes it one
 * long-lived proxy object for the answers. A method that expects an answer stores its handler in
 * that proxy first, then makes the call. The two screens share one handler slot, so a caller must
 * let one finish before it opens the other.
 */
using System.Runtime.CompilerServices;
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Makes the calls to the consent platform on the phone.</summary>
public sealed class AndroidUsercentricsNativeProxyWrapper : UsercentricsNativeProxyWrapper
{
    const string JavaProxyClassName = "com.tervani.privacy.usercentrics.CoreUsercentrics";

    readonly AndroidUsercentricsNativeProxy nativeProxy = new();

    public override void ShowFirstLayerIfNeeded(Action<ConsentViewResult> handler)
    {
        var node = UsercentricsConfigNode.Live;
        nativeProxy.ShowCallback = handler;
        // The layout crosses as its number, Sheet as 1 for example, so reordering the enum changes
        // what the Java side receives.
        Native().Call(
            "showFirstLayerIfNeeded", nativeProxy, node.shouldPauseOrin, (int)node.popupLayout, node.forcePopupDisplay);
    }

    public override void ShowSecondLayer(Action<ConsentViewResult> handler)
    {
        nativeProxy.ShowCallback = handler;
        Native().Call("showSecondLayer", nativeProxy, UsercentricsConfigNode.Live.shouldPauseOrin);
    }

    public override void ReinitializeConsent(string? alternativeRuleSetId) =>
        Native().Call("reinitialize", alternativeRuleSetId ?? "");

    public override bool UsingAlternativeRuleSet() => Native().Call<bool>("usingAlternativeRuleSet");

    public override void ResetRuleSet() => Native().Call("resetRuleSet");

    public override void CheckCountryAndRegion(Action<UsercentricsLocalizationResult> handler)
    {
        nativeProxy.GetLocalizationCallback = handler;
        Native().Call("checkCountryAndRegion", nativeProxy);
    }

    /// <summary>
    /// The attribute fills in the calling method's name for the log, so callers pass nothing.
    /// </summary>
    static INativeObject Native([CallerMemberName] string operation = "")
    {
        Log.Info($"{nameof(AndroidUsercentricsNativeProxyWrapper)}::{operation}");
        return Phone.Class(JavaProxyClassName).Call<INativeObject>("getInstance");
    }
}
