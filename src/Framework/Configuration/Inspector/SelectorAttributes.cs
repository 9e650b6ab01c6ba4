namespace Tervani;

/// <summary>Tells an editor that a text is chosen from a list. It changes nothing in play.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class SelectorAttribute : Attribute
{
    public bool DisplayLabel { get; set; } = true;
    public bool AllowEmpty { get; set; }
    public bool AllowManualInput { get; set; }
    public bool AllowSearch { get; set; } = true;
    public bool SearchCaseSensitive { get; set; }
    public string EmptyLabel { get; set; } = "<Empty>";
    public string? UndefinedItemsWarning { get; set; }

    /// <summary>The choices.</summary>
    public virtual IReadOnlyList<string> Elements => [];
}

/// <summary>The choices are the full names of types.</summary>
public class TypeSelectorAttribute : SelectorAttribute
{
    public TypeSelectorAttribute() => AllowSearch = false;

    public Type BaseType { get; set; } = typeof(object);
    public bool IncludeBaseType { get; set; }
    public Type[]? ExcludeDerivingFrom { get; set; }
    public bool ShortenTypeNames { get; set; }

    public IEnumerable<Type> AllTypes => ReflectionUtility.GetInheritingTypes(
        BaseType, excludingTypes: ExcludeDerivingFrom, includeBaseType: IncludeBaseType);

    public override IReadOnlyList<string> Elements => [.. AllTypes.Select(type => type.FullName!)];
}

/// <summary>The choices are the values of one field in the entries of a list in the configuration.</summary>
public class ConfigValueSelectorAttribute(string path, string fieldName) : SelectorAttribute
{
    public string Path => path;

    public override IReadOnlyList<string> Elements =>
    [
        .. (Core.Config.GetPropertyTree(path)?.PropertyTrees.Values ?? [])
            .Select(entry => entry.GetProperty(fieldName)?.Value).OfType<string>(),
    ];

    // Nothing here calls what follows.

    public string FieldName => fieldName;
}
