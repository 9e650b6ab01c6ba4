namespace Tervani.Remote;

/// <summary>The section by which each of the publisher's diffs says which one it is.</summary>
public sealed class RemoteDiffConfigNode : ConfigNode
{
    public const string ConfigKey = "diffInfo";

    /// <summary>Empty for the diff that everybody outside an experiment gets.</summary>
    public string? experimentUuid = "";

    /// <summary>The variant's short id, which attribution is told.</summary>
    public string? experimentDiffShortId = "";

    public string? diffUuid = "";
    public string? groupName = "";

    public static RemoteDiffConfigNode Live => Core.Config.GetConfigNode<RemoteDiffConfigNode>(ConfigKey);

    public override string Key => ConfigKey;
}
