namespace Platform.Publisher;

/// <summary>One invented game. Its page and pictures are drawn by tools/art/promoted.</summary>
[Authored]
public sealed class PromotedGame
{
    /// <summary>The name of its folder among the creatives.</summary>
    public string Id { get; init; } = "";

    public string Title { get; init; } = "";

    public string Genre { get; init; } = "";

    public string Slogan { get; init; } = "";

    /// <summary>What the store says about it.</summary>
    public string Description { get; init; } = "";

    /// <summary>What somebody who has played it says.</summary>
    public string Review { get; init; } = "";

    /// <summary>The ground of its page and banner, dark enough for white letters.</summary>
    public Color Color { get; init; }

    public string PackageId => $"example.tervani.{Id}";

    public string AddressOf(string file) => $"https://{CreativesHost.Name}/{Id}/{file}";

    /// <summary>Where one of its files lies, for a stand-in that has no need to download it.</summary>
    public string PathOf(string file) => Content.PathOf($"hosts/{CreativesHost.Name}/{Id}/{file}");
}
