/*
 * Plays through the privacy and age questions as a player meets them and checks what each answer
 * does to the services behind them. Starting with PresetAnswer.Ask leaves the questions on screen;
 * Choose then presses the named buttons in turn, and the tests compare consent statuses, the
 * suspended state of the world and the events sent. Device country, region and configuration
 * decide whether the age is asked first, so they are set before the host starts. The last test
 * takes the same path through the real game's settings screen.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani.Analytics;
using Tervani.Attribution;
using Tervani.Consent;
using Tervani.CrossPromo;
using static Tervani.Consent.ConsentStatus;
using static Tests.ServicesHost;

namespace Tests.Privacy;

public class PrivacyQuestionTests
{
    /// <summary>
    /// The service whose status stands for the legal answer as a whole in several tests below.
    /// </summary>
    const string Statistics = AndroidFirebase.UsercentricsID;

    [Fact]
    public void TheQuestionHoldsTheGameAndComesAgainOnlyUntilItIsAnswered()
    {
        // Three hosts use this folder one after the other, like three launches of one
        // installation. The first two are disposed before the next starts, so the next sees just
        // what was stored.
        using var data = new TemporaryFolder();
        using (var closedEarly = new ServicesHost(data: data).Start(PresetAnswer.Ask))
        {
            // Escape must not count as an answer: the game stays suspended and Legal stays
            // unasked, which is why the second launch asks again.
            closedEarly.Tap(Key.Escape);
            Assert.True(closedEarly.World.IsSuspended && closedEarly.Screen.CanPress("Accept"));
            Assert.False(closedEarly.Consents.DidAskForConsent(ConsentType.Legal));
        }
        using (var answering = new ServicesHost(data: data).Start(PresetAnswer.Ask))
        {
            // Cancel leads back to the question and loses nothing, hence the second "Choose".
            // After that everything is switched on and the attribution switch is flipped once,
            // which leaves it as the single refusal.
            answering.Choose("Choose", "Cancel", "Choose", "AllOn", "attribution/Switch", "Save");
            AssertOnlyAttributionIsRefused(answering);
        }
        using var later = new ServicesHost(data: data).Start(PresetAnswer.Ask);
        AssertOnlyAttributionIsRefused(later);

        static void AssertOnlyAttributionIsRefused(ServicesHost host)
        {
            Assert.False(host.World.IsSuspended);
            Assert.True(host.Consents.DidAskForConsent(ConsentType.All));
            // A lookup yields an empty group for a status nobody has, so a missing refusal fails
            // at Single and not with a missing key.
            var legal = host.Consents.GetConsents(ConsentType.Legal).ToLookup(consent => consent.Status);
            Assert.Equal("attribution", legal[Denied].Single().ServiceIdentifier);
            Assert.Equal(ConsentCatalogue.Current.Services.Count - 1, legal[Granted].Count());
            Assert.Empty(Journal.Read("attribution"));
        }
    }

    /// <summary>
    /// Brazil and Texas ask the age, New York does not, hence the null answer there. The country
    /// code may be in small letters. Declining to tell the age is a denial with the
    /// NoStrictAgeSignal flag in Brazil, yet Granted in Texas.
    /// </summary>
    [Theory]
    [InlineData("br", "", "Older", Granted, ConsentContextFlags.None)]
    [InlineData("BR", "BRSP", "Younger", Denied, ConsentContextFlags.None)]
    [InlineData("BR", "", "Decline", Denied, ConsentContextFlags.NoStrictAgeSignal)]
    [InlineData("US", "USTX", "Decline", Granted, ConsentContextFlags.None)]
    [InlineData("US", "USNY", null, Granted, ConsentContextFlags.None)]
    public void ARegulatedRegionAsksTheAgeFirstAndADenialReachesBothLaterViews(
        string country, string region, string? answer, ConsentStatus age, ConsentContextFlags flags)
    {
        using var host = new ServicesHost();
        (DeviceProfile.Current.Country, DeviceProfile.Current.Region) = (country, region);
        host.Start(PresetAnswer.Ask);

        Assert.Equal(answer is null, host.Screen.IsShown("Accept"));
        if (answer is not null) host.Choose(answer);
        // After a denied age no privacy question follows: nothing is pressed, and the next check
        // still expects the world to be running again.
        if (age == Granted) host.Choose("Accept");

        Assert.False(host.World.IsSuspended);
        Assert.Equal(
            [new(ConsentType.AgeCompliance, age, flags)], host.Consents.GetConsents(ConsentType.AgeCompliance));
        Assert.Equal(age, host.Consents.GetConsentStatus(Statistics));
        Assert.Equal(age, host.Consents.GetConsents(ConsentType.AdvertisingIdentifier).Single().Status);
        host.Run(1);
        Assert.Equal(
            age == Denied, Get<CrossPromoService>().CachedAdvertisingId == CrossPromoService.ZeroAdvertisingId);
        // Attribution starts even after a denial, but then with the zero advertising id and
        // without a single entry in the journal.
        Assert.True(Get<IAttributionService>().IsAttributionProviderStarted);
        Assert.Equal(age == Granted, Journal.Read().Count > 0);
        // The age events need both a question that was really asked and consent to send them, so
        // New York sends none although its status is Granted.
        Assert.Equal(answer is not null && age == Granted, Sent("analytics").Exists(name => name.StartsWith("age_")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAgeRuleInSmallLettersIsFollowedToo(bool comesAsAPatch)
    {
        const string rule = """ "UserAgeRangeConfigNode": { "regulations": [{ "countryCode": " gb" }] } """;
        using var host = new ServicesHost(comesAsAPatch ? "" : rule);
        // Fetched before the patch is applied, so the check below holds only if the patch changes
        // this same node in place. " gb" has to lose its space and become "GB" on either route.
        var node = Tervani.Core.Config.GetConfigNode<UserAgeRangeConfigNode>(UserAgeRangeConfigNode.ConfigKey);
        if (comesAsAPatch) Tervani.ConfigTools.ApplyPatch($"{{{rule}}}", permanent: false);
        host.Start(PresetAnswer.Ask);

        Assert.Equal("GB", node.regulations[0].countryCode);
        Assert.True(host.Screen.IsShown("Younger"));
    }

    /// <summary>
    /// Whichever part of the platform fails, all consents must count as asked and attribution must
    /// start within six seconds. The outcome differs: a broken advertising id leaves the statistics
    /// consent Granted, whereas a broken consent kit must not end in Granted.
    /// </summary>
    [Theory]
    [InlineData("consent.banner", Behaviour.Fail)]
    [InlineData("consent.banner", Behaviour.Nonsense)]
    [InlineData("consent", Behaviour.Throw)]
    [InlineData("consent.location", Behaviour.Fail)]
    [InlineData("advertisingId", Behaviour.Fail)]
    [InlineData("advertisingId", Behaviour.Throw)]
    public void ABrokenPlatformLeavesNobodyWaiting(string row, Behaviour behaviour)
    {
        using var host = new ServicesHost();
        ConductTable.Current.Set(row, behaviour);

        host.Start().Run(6);

        Assert.True(host.Consents.DidAskForConsent(ConsentType.All));
        Assert.True(Get<IAttributionService>().IsAttributionProviderStarted);
        Assert.Equal(row == "advertisingId", host.Consents.GetConsentStatus(Statistics) == Granted);
        host.ForgiveErrors();
    }

    [Theory]
    [InlineData("Default")]
    [InlineData("Sheet")]
    [InlineData("BottomPopup")]
    [InlineData("CenterPopup")]
    [InlineData("Fullscreen")]
    public void ATesterAsksAgainInAnyLayoutAndSeesTheListChange(string layout)
    {
        using var host = new ServicesHost().Start();
        var overlay = new Tester.Overlay(host).Open().Expand("Consent", "Consents");
        Assert.Contains(host.Screen.Texts, text => text.Contains($"crashes ({Statistics}) => Granted"));
        host.Screen.Find<Tervani.Tester.FoldoutElement>("Usercentrics").IsOpen = true;
        UsercentricsConfigNode.Live.popupLayout = Enum.Parse<UsercentricsPopupLayout>(layout);
        // The host has already been through the question at its start, so the popup has to be
        // forced for it to appear again. Layout and flag are set before the button is pressed.
        UsercentricsConfigNode.Live.forcePopupDisplay = true;

        overlay.Press("Ask for consent (Legal)");
        host.Choose("Refuse");
        overlay.Press("Copy Legal list");

        Assert.Contains(host.Screen.Texts, text => text.Contains($"crashes ({Statistics}) => Denied"));
        Assert.StartsWith($"Legal consents ({ConsentCatalogue.Current.Services.Count})", Clipboard.Text);
        Assert.DoesNotContain("NOT PROVIDED", Clipboard.Text);
    }

    [Fact]
    public void TheSettingsLeadBackToTheSwitchesAndARevocationCountsAtOnce()
    {
        using var game = GameHost.WithManagers();
        var screen = new Engine.Interface.ScreenDriver(game);
        Sunmerra.Core.AnalyticsService.LogEvent("before");
        World.First<Sunmerra.Hud.SettingsManager>()!.Open();

        // Half a second passes before each press so that the page opened by the previous one is
        // there. The same wait after the loop lets Save take effect before "after" is logged.
        foreach (var button in (string[])["PrivacyPolicyButton", "AllOff", "Save"])
        {
            game.Run(0.5f);
            screen.Press(button);
        }
        game.Run(0.5f);
        Sunmerra.Core.AnalyticsService.LogEvent("after");

        Assert.True(screen.CanPress("PrivacyPolicyButton"));
        // Intersect drops all other events and any repeats, so this shows that "before" was sent
        // and "after" was held back, not how often.
        Assert.Equal(["before"], Sent("analytics").Intersect(["before", "after"]));
    }
}
