namespace Tervani;

/// <summary>What one check of the configuration looks at.</summary>
public sealed class ValidationContext(IEnumerable<object?>? allAssets, IEnumerable<ConfigNode>? usedConfigNodes)
{
    public IReadOnlyList<ConfigNode> UsedConfigNodes { get; } = [.. usedConfigNodes ?? []];

    public IReadOnlyList<object?> NonConfigAssets { get; } =
        [.. (allAssets ?? []).Where(asset => asset is not ConfigNode)];

    /// <summary>The other assets, then the nodes in use.</summary>
    public IReadOnlyList<object?> AllAssets => [.. NonConfigAssets, .. UsedConfigNodes];

    // Nothing here calls what follows.

    public IReadOnlyList<object?> AssetsForValidation => AllAssets;
}
