namespace Tervani.Remote;

/// <summary>The remote values in the shape of one JSON document.</summary>
public sealed class FirebaseRemoteConfigResponse
{
    public Dictionary<string, string> entries = [];
}
