/*
 * Checks how answers from consent views are applied, announced and reported when they go wrong,
 * along with the neighbouring identifier, legal text and permission services. For the consent
 * tests, Configure writes a configuration that names a view per consent type, starts a host that
 * knows the small views at the end of the class, and records the service's events in one list. A
 * test then asks for consent and compares that list, whose order matters, with what it expects.
 */
using Platform.Device;
using Tervani.Consent;
using static Tervani.Consent.ConsentStatus;
using static Tervani.Consent.ConsentType;
using static Tests.ServicesHost;

namespace Tests.Privacy;

public class ConsentServiceTests
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so the list starts empty every time.
    /// </summary>
    readonly List<string> heard = [];

    [Fact]
    public void AllAnswersAreAppliedTogetherAndThenAnnouncedByType()
    {
        using var host = Configure((Legal, typeof(Undecided)), (AgeCompliance, typeof(UserAgeRangeConsentView)));

        host.Await(host.Consents.AskForConsentAsync(Legal | AgeCompliance));

        // The view answers twice for service "a", and the later answer, Denied, stands. Both type
        // announcements already read Denied, even the one for AgeCompliance, so nothing may be
        // announced by type until the answers of all views are in.
        Assert.Equal(["a Granted", "a Denied", "AgeCompliance: a is Denied", "Legal: a is Denied"], heard);
        // AdvertisingIdentifier was configured without a view and not asked for, which is enough
        // to make the question about All come out false.
        Assert.False(host.Consents.DidAskForConsent(All) || host.Consents.DidAskForConsent(None));
        Assert.Equal(Unavailable, host.Consents.GetConsents(AdvertisingIdentifier).Single().Status);
        Assert.Empty(host.Consents.GetConsents(All));
    }

    /// <summary>
    /// The first three rows fail while the view is shown: the age answer is kept and the error is
    /// filed under Legal in ConsentErrors. The last two are configuration errors: the whole request
    /// is refused, the error is in result.Error and the age stays Unknown. Legal counts as asked
    /// only in the first row, where the view itself returned an error.
    /// </summary>
    [Theory]
    [InlineData(typeof(Failing), "Not today.", true, true)]
    [InlineData(typeof(Empty), "Consent view returned invalid result: consents are missing.", false, true)]
    [InlineData(typeof(Throwing), "Exception while showing consent view.", false, true)]
    [InlineData(typeof(AdvertisingIdentifierConsentView),
        "Configuration error. Invalid consent type for view.", false, false)]
    [InlineData(null, "Unable to ask for consent. Unsupported consent type.", false, false)]
    public void ALegalViewThatGoesWrongIsReportedOnce(Type? view, string error, bool countsAsAsked, bool isAgeKept)
    {
        using var host = Configure((AgeCompliance, typeof(UserAgeRangeConsentView)), (Legal, view));

        var result = host.AwaitAnswer(host.Consents.AskForConsentAsync(Legal | AgeCompliance));

        // Announcements about the age are filtered out because they come in some rows only; what
        // remains must be the one error, reported once.
        Assert.Equal([error], heard.Where(line => !line.StartsWith("AgeCompliance")));
        Assert.Equal(error, isAgeKept ? result.ConsentErrors![Legal] : result.Error);
        Assert.Equal(countsAsAsked, host.Consents.DidAskForConsent(Legal));
        Assert.Equal(isAgeKept ? Granted : Unknown, host.Consents.GetConsents(AgeCompliance).Single().Status);
        host.ForgiveErrors();
    }

    [Fact]
    public void CallersShareOneRequestForTheIdentifierAndOnlyAChangeIsAnnounced()
    {
        using var host = new ServicesHost().Start();
        var service = Get<IAdvertisingIdService>();
        service.ConsentStatusChanged += status => heard.Add($"{status}");

        // Both requests are started before either is awaited, so the second finds the first still
        // under way and must receive the very same object. Neither changes the status, so nothing
        // is heard until ad tracking is limited.
        var (first, second) = (service.GetAdvertisingIdInfoAsync(), service.GetAdvertisingIdInfoAsync());
        Assert.Same(host.AwaitAnswer(first), host.AwaitAnswer(second));
        DeviceProfile.Current.LimitsAdTracking = true;
        host.Await(service.GetAdvertisingIdInfoAsync());

        Assert.Equal(["Denied"], heard);
    }

    [Fact]
    public void LegalTextsFollowTheDevicesLanguageAndPermissionsAreAskedAtTheStart()
    {
        using var host = new ServicesHost("""
            "core_applicationMetadata": { "localizedUrls": [
              { "isoLanguageCode": "en", "privacyPolicyUrl": "english" },
              { "isoLanguageCode": "PT", "privacyPolicyUrl": "portuguese?a=1" } ] }
            """);
        // Set before Start, in small letters, while the configuration says "PT": the match must
        // ignore case and must not fall back to the English entry.
        DeviceProfile.Current.Language = "pt";
        host.Start();

        Assert.Equal("portuguese?a=1?layout=mobile", Get<IApplicationMetadataService>().GetPrivacyPolicyUrl(true));
        var permissions = Get<INativePermissionsService>();
        Assert.True(permissions.IsPermissionGranted(DeviceProfile.Current.Permissions[0]));

        // A platform failure has to reach listeners as an ordinary Denied outcome, not leave the
        // request without one.
        ConductTable.Current.Set("permissions", Behaviour.Fail);
        permissions.PermissionRequestCompleted += outcome => heard.Add($"{outcome.Name} {outcome.Status}");
        _ = Jobs.Run(() => permissions.RequestRuntimePermission("camera"));
        host.Run(1);
        Assert.Equal(["camera Denied"], heard);
    }

    /// <summary>
    /// Turns the pairs into configuration entries in the order given and adds AdvertisingIdentifier
    /// with no view. Automatic asking is off in every entry, so no view appears until the test
    /// asks. A null view becomes an empty type name.
    /// </summary>
    ServicesHost Configure(params (ConsentType Type, Type? View)[] views)
    {
        var entries = views.Append((AdvertisingIdentifier, null)).Select(entry => $$"""
            { "consentType": "{{entry.Item1}}", "consentViewTypeName": "{{entry.Item2?.FullName}}",
              "askForConsentAutomatically": false }
            """);
        var section = $$""" "consent": { "consentTypeViewConfigurations": [{{string.Join(',', entries)}}] }""";
        var host = new ServicesHost(section)
            .Start(extras: [typeof(Undecided), typeof(Failing), typeof(Empty), typeof(Throwing)]);
        host.Consents.ConsentStatusChanged += (_, service, status) => heard.Add($"{service} {status}");
        // Reads the status of "a" at the moment of the announcement, which is how the first test
        // can tell that the answers were applied beforehand.
        host.Consents.ConsentChanged += type => heard.Add($"{type}: a is {host.Consents.GetConsentStatus("a")}");
        host.Consents.AskForConsentFailed += heard.Add;
        return host;
    }

    /// <summary>
    /// The answer is a function and not a finished value, so it is worked out when the view is
    /// shown. An exception therefore leaves Show directly, before there is a task that could carry
    /// it.
    /// </summary>
    public abstract class LegalView(Func<ConsentViewResult> answer) : IConsentView
    {
        public ConsentType SupportedConsentTypes => Legal;

        public void SetUserUnderChildProtection(bool isUnderChildProtection) { }

        public Task<ConsentViewResult> Show() => Task.FromResult(answer());
    }

    public sealed class Undecided() : LegalView(() => new([new(Legal, "a", Granted), new(Legal, "a", Denied)]));

    public sealed class Failing() : LegalView(() => new("Not today."));

    /// <summary>
    /// Holds neither consents nor an error text, the case that is reported as missing consents.
    /// </summary>
    public sealed class Empty() : LegalView(() => default);

    public sealed class Throwing() : LegalView(() => throw new IOException());
}
