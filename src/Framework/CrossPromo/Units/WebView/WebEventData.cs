namespace Tervani.CrossPromo;

/// <summary>One app of a split page, with the tracking addresses of what has happened to it.</summary>
public sealed class WebEventData
{
    public List<string?>? links;
    public string? platformId;
}

/// <summary>The apps of a split page that have come into view.</summary>
public sealed class WebAppImpressEvent
{
    public List<WebEventData?>? data;
}

public sealed class MoreGamesClickCallbackData
{
    public string? type, platformId;
}

public sealed class MoreGamesImpressionCallbackData
{
    public string? type;
    public List<string?>? platformIds;
}
