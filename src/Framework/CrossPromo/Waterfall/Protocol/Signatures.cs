/*
 * Gives the request for an ad's signature and the answer to it their JSON form. The attributes set
 * the names used in JSON, and SignResponse shows its fields to the program through IAdSignature.
 */
namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>Asks the server to sign an ad. Only another platform's store wants that.</summary>
public sealed class SignRequest
{
    [SerializeToJsonAs("promoted_app_id")] public string? promotedAppId;
    [SerializeToJsonAs("source_app_id")] public string? sourceAppId;
    [SerializeToJsonAs("ad_unit")] public string? adUnit;
    [SerializeToJsonAs("api_version")] public string apiVersion = "2.1";
    [SerializeToJsonAs("fidelity_type")] public ushort fidelityType;

    public override string ToString() => Json.SerializeToString(this);
}

public sealed class SignResponse : IAdSignature
{
    /// <summary>
    /// The answer says promoted_app and source_app where the request says promoted_app_id and
    /// source_app_id, so the two sets of names must be kept apart.
    /// </summary>
    [SerializeToJsonAs("promoted_app")] public string? promotedAppId;
    [SerializeToJsonAs("source_app")] public string? sourceAppId;
    public string? nonce, signature;
    [SerializeToJsonAs("campaign_id")] public ushort campaignId;
    public long timestamp;
    public string? adNetworkSourceIdentifier;

    string? IAdSignature.Signature => signature;
    string? IAdSignature.Nonce => nonce;
    long IAdSignature.Timestamp => timestamp;
    ushort IAdSignature.CampaignId => campaignId;
    string? IAdSignature.PromotedAppId => promotedAppId;
    /// <summary>
    /// The promoting app is the one that the JSON calls the source.
    /// </summary>
    string? IAdSignature.PromotingAppId => sourceAppId;

    public override string ToString() => Json.SerializeToString(this);
}
