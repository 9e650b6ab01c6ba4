/*
 * Stands in for the ad-quality kit by noting its start and journalling the user's id, at the start
 * and at each later change.
 */
using Platform.Device;

namespace Platform.Vendors;

/// <summary>Plays the mediation's ad-quality kit, which only wants to know who is watching.</summary>
[NativeClass("com.ironsource.adqualitysdk.sdk.IronSourceAdQuality")]
public sealed class AdQualityVendor() : StandIn("adQuality")
{
    /// <summary>
    /// MediationVendor reads this when its own start is answered and passes it on in its
    /// configuration.
    /// </summary>
    public bool IsStarted { get; private set; }

    public AdQualityVendor GetInstance() => this;

    public void Initialize(string appKey, Settings settings) => Answer("start", () =>
    {
        IsStarted = true;
        // The id is read when the answer runs, and Build returns the builder itself, so a
        // SetUserId made in between still counts.
        ChangeUserId(settings.UserId);
    });

    public void ChangeUserId(string? userId)
    {
        // Consent is asked for under the mediation's entry, as this kit has none of its own here;
        // a null id is recorded as empty text.
        if (ConsentPlatform.Allows(MediationVendor.ServiceId)) Record("user", userId ?? "");
    }

    /// <summary>Is its own builder.</summary>
    [NativeClass("com.ironsource.adqualitysdk.sdk.ISAdQualityConfig$Builder")]
    public sealed class Settings : INativeClass
    {
        public string? UserId { get; private set; }

        public void SetUserId(string? userId) => UserId = userId;

        public Settings Build() => this;
    }
}
