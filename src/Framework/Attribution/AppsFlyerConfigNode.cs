namespace Tervani.Attribution;

public enum AppsFlyerCustomerUserIdSource { GameServices, DeveloperProvided }

/// <summary>The store that a build is made for, as the configuration writes it.</summary>
public enum StoreVariant
{
    invalid, ios, google_play, amazon, samsung, huawei, xiaomi, steam, azerion, epic_android, one_store, nintendo,
    windows, webgl, bemobi, now_gg, epic, crazy_games, other,
}

/// <summary>The settings of the attribution service.</summary>
public sealed class AppsFlyerConfigNode : ConfigNode, IPreBuildValidatedAsset
{
    public const string ConfigKey = "appsFlyer";
    const int OneLinkIdLength = 4;

    public string? devKey;
    public AppsFlyerCustomerUserIdSource customerUserIdSource;

    /// <summary>Older sections hold it. The kit always starts by itself.</summary>
    [DontSerializeToJson] public bool startAutomatically = true;

    /// <summary>What came before <see cref="customerUserIdSource"/>.</summary>
    [DontSerializeToJson] public bool startRequiresCustomUserId;

    /// <summary>Until this is set, reading the node overwrites <see cref="customerUserIdSource"/>.</summary>
    public bool customerUserIdSourceMigrationCompleted;

    /// <summary>Whether the vendor's kit sees purchases by itself, in the stores where it can.</summary>
    public bool usePurchaseConnector = true;

    /// <summary>Whether invitations are attributed, by <see cref="oneLinkId"/>.</summary>
    public bool userInviteAttribution;

    public string? oneLinkId;
    public bool debugMode;
    public StoreVariant storeVariant;

    /// <summary>How long the start waits for a source that can time out; 0 waits without limit.</summary>
    public float additionalDataTimeoutSeconds = 5;

    public override string Key => ConfigKey;

    /// <summary>Whether a purchase that the app reported as well would be counted twice.</summary>
    public bool ReportsPurchasesItself => usePurchaseConnector && Platform.Current switch
    {
        Platform.Android => storeVariant
            is not (StoreVariant.amazon or StoreVariant.samsung or StoreVariant.huawei or StoreVariant.xiaomi),
        var other => other == Platform.iOS,
    };

    public override void OnDeserialization(object? sender) => MigrateCustomerUserIdSourceIfNeeded();

    public override void OnWillSerialize() => MigrateCustomerUserIdSourceIfNeeded();

    public override bool IsValid()
    {
        MigrateCustomerUserIdSourceIfNeeded();
        if (!userInviteAttribution || oneLinkId?.Length == OneLinkIdLength) return true;
        this.Warn(string.IsNullOrEmpty(oneLinkId)
            ? "one link ID is empty."
            : "one link ID didn't contain the correct format, and should have 4 characters.");
        return false;
    }

    public IEnumerable<ValidationResult> ValidatePrebuild() =>
        string.IsNullOrEmpty(devKey) ? [new(ValidationSeverity.Warning, "AppsFlyer dev key is empty.")] : [];

    void MigrateCustomerUserIdSourceIfNeeded()
    {
        if (customerUserIdSourceMigrationCompleted) return;
        customerUserIdSourceMigrationCompleted = true;
        customerUserIdSource = startRequiresCustomUserId
            ? AppsFlyerCustomerUserIdSource.DeveloperProvided
            : AppsFlyerCustomerUserIdSource.GameServices;
        this.Note("Migrated legacy Customer User ID config fields to customerUserIdSource.");
    }
}
