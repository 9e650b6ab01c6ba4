namespace Tervani;

/// <summary>The field holds the identifier of a configured resource.</summary>
public sealed class AssetsResourceSelectorAttribute() : ConfigValueSelectorAttribute(
    $"{AssetsConfigNode.ConfigKey}/{nameof(AssetsConfigNode.resources)}", nameof(AssetsResource.identifier));

/// <summary>The field holds the identifier of a variant.</summary>
public sealed class AssetsResourceVariantSelectorAttribute : SelectorAttribute;
