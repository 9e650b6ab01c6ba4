namespace Tervani;

/// <summary>Something that is fetched by name: one file, or one of several variants.</summary>
public sealed class AssetsResource
{
    [HighlightIfNullOrEmpty] public string identifier = "";

    /// <summary>The file of a resource that has no variants.</summary>
    public AssetsResourceVariant defaultVariant = new();

    public List<AssetsResourceVariant> variants = [];

    public bool HasVariants => variants is { Count: > 0 };

    /// <summary>Its variants, or else its one file.</summary>
    public IEnumerable<AssetsResourceVariant> GetVariants() =>
        (HasVariants ? variants : [defaultVariant]).OfType<AssetsResourceVariant>();

    public AssetsResourceVariant GetVariant(string variantName) =>
        variants?.Find(variant => variant?.identifier == variantName) ?? throw new ArgumentException(
            $"Variant with identifier \"{variantName}\" does not exist in \"{identifier}\" resource.");

    /// <summary>Its one file, or the first of its variants that has one of these names.</summary>
    public AssetsResourceVariant GetVariant(IReadOnlyList<string> defaultVariants) =>
        GetVariants().FirstOrDefault(variant => !HasVariants || defaultVariants.Contains(variant.identifier))
        ?? throw new ArgumentException($"Resource with identifier \"{identifier}\" contains at least one variant. None "
            + "from default variants were found. Use GetVariant with variantName instead.");
}
