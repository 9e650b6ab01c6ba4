namespace Tervani.Attribution;

public enum DeepLinkResult { FOUND, NOT_FOUND, ERROR }

public enum DeepLinkError { TIMEOUT, NETWORK, HTTP_STATUS_CODE, UNEXPECTED }

/// <summary>The vendor's answer to whether a link has opened the app.</summary>
public sealed record DeepLinkEventArgs(
    DeepLinkResult Status, Dictionary<string, object?>? DeepLink, DeepLinkError Error);
