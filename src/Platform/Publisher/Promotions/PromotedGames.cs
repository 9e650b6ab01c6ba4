namespace Platform.Publisher;

/// <summary>The publisher's other games, and how its server deals them out.</summary>
public sealed class PromotedGames : Asset
{
    public static PromotedGames Current => Content.Asset<PromotedGames>(nameof(PromotedGames));

    /// <summary>In the order of every queue.</summary>
    [Authored] public List<PromotedGame> Games { get; set; } = [];

    /// <summary>How many of them the queue has that players keep on disk.</summary>
    [Authored(Min = 0)] public int OfflineGames { get; set; } = 2;

    /// <summary>By the server's name of a unit; one letter a turn, m for the mediation and c for a house ad.</summary>
    [Authored] public Dictionary<string, string> Patterns { get; set; } = [];

    /// <summary>How long the selector waits for the one whose turn it is.</summary>
    [Authored(Min = 1)] public int TimeoutMs { get; set; } = 5000;

    /// <summary>The game whose package a link names, if any.</summary>
    public PromotedGame? NamedIn(string link)
    {
        var words = link.Split('/', '?', '&', '=');
        return Games.Find(game => words.Contains(game.PackageId));
    }
}
