namespace Tervani;

/// <summary>What a social plug-in's login gives.</summary>
public sealed class FacebookLoginResult
{
    public FacebookAccessToken? accessToken;
}

public sealed class FacebookAccessToken;

/// <summary>A notification that a plug-in has received.</summary>
public sealed class Push
{
    public string? text, additionalData, when, type;
}
