using System.Collections.ObjectModel;

namespace Tervani;

/// <summary>
/// Named texts and named sub-trees: the form of the configuration, of parsed JSON and of patches. A key names one or
/// the other, never both. A key with "/" that is not found whole is read as a path.
/// </summary>
[FormerlyKnownAs("Tervani.Data.Container")]
[FormerlyKnownAs("Tervani.Data.PropertyTree")]
public class PropertyTree : Container
{
    public const char ConfigTreeSeparatorChar = '/';

    static readonly IReadOnlyDictionary<string, SmartProperty<string>> NoProperties =
        ReadOnlyDictionary<string, SmartProperty<string>>.Empty;

    static readonly IReadOnlyDictionary<string, PropertyTree> NoTrees = ReadOnlyDictionary<string, PropertyTree>.Empty;

    // Most nodes have entries of one kind only, so each table is made when it is first needed.
    Dictionary<string, SmartProperty<string>>? properties;
    Dictionary<string, PropertyTree>? propertyTrees;

    public PropertyTree() { }

    /// <summary>A second view of the same entries.</summary>
    protected PropertyTree(PropertyTree shared) => (properties, propertyTrees, HasSequentialLayout) =
        (shared.Cells, shared.Branches, shared.HasSequentialLayout);

    public event Action? ObjectChanged;

    public IReadOnlyDictionary<string, SmartProperty<string>> Properties => properties ?? NoProperties;

    public IReadOnlyDictionary<string, PropertyTree> PropertyTrees => propertyTrees ?? NoTrees;

    /// <summary>Whether it stands for a list, with the keys "0", "1" and so on.</summary>
    public bool HasSequentialLayout { get; set; }

    /// <summary>How many entries it has, of both kinds.</summary>
    public int Count => Properties.Count + PropertyTrees.Count;

    Dictionary<string, SmartProperty<string>> Cells => properties ??= [];

    Dictionary<string, PropertyTree> Branches => propertyTrees ??= [];

    public SmartProperty<string>? GetProperty(string key) =>
        IsGiven(key) ? Resolve(key, static tree => tree.Properties, warns: true) : null;

    /// <summary>The property at a path; whatever is missing on the way is created.</summary>
    public SmartProperty<string>? GetProperty(string key, string? defaultValue)
    {
        if (!IsGiven(key)) return null;
        if (Cells.TryGetValue(key, out var cell)) return cell;
        if (key.Split(ConfigTreeSeparatorChar, 2) is not [var first, var rest]) return AddProperty(key, defaultValue);
        if (!Branches.ContainsKey(first)) AddPropertyTree(first, new PropertyTree());
        return Branches.GetValueOrDefault(first)?.GetProperty(rest, defaultValue);
    }

    public PropertyTree? GetPropertyTree(string key) => Resolve(key, static tree => tree.PropertyTrees, warns: true);

    public bool ContainsPropertyKey(string key) => Resolve(key, static tree => tree.Properties) is not null;

    public bool ContainsPropertyTreeKey(string key) => Resolve(key, static tree => tree.PropertyTrees) is not null;

    public bool ContainsKey(string key) => ContainsPropertyKey(key) || ContainsPropertyTreeKey(key);

    public SmartProperty<string>? AddProperty(string key, string? value)
    {
        var cell = new SmartProperty<string>(value);
        return TryAdd(key, cell) ? cell : null;
    }

    public void AddOrUpdateProperty(string key, string? value)
    {
        if (!IsGiven(key)) return;
        if (Resolve(key, static tree => tree.Properties) is { } cell)
        {
            cell.Value = value;
            OnObjectChanged();
        }
        else AddProperty(key, value);
    }

    /// <summary>Adds the tree itself, not a copy.</summary>
    public void AddPropertyTree(string key, PropertyTree tree)
    {
        if (!IsGiven(key)) return;
        if (Cells.ContainsKey(key))
        {
            Exceptions.Throw(new ArgumentException(
                $"A property tree with the same key '{key}' already exists in the property tree."));
            return;
        }
        Branches.Add(key, tree);
        OnObjectChanged();
    }

    public bool RemoveProperty(string key) => TellIf(Cells.Remove(key));

    public bool RemovePropertyTree(string key) => TellIf(Branches.Remove(key));

    /// <summary>Merges a patch in, sharing what is new with it. Listeners hear of it when all is merged.</summary>
    public virtual void Update(PropertyTree patch)
    {
        foreach (var (key, tree) in patch.Branches)
        {
            if (Branches.TryGetValue(key, out var own)) own.Update(tree);
            else
            {
                Cells.Remove(key);
                Branches.Add(key, tree);
            }
        }
        var changed = new List<(SmartProperty<string> Cell, string? OldValue)>();
        foreach (var (key, cell) in patch.Cells)
        {
            if (Cells.TryGetValue(key, out var own))
            {
                var oldValue = own.Value;
                if (own.Update(cell.Value)) changed.Add((own, oldValue));
            }
            else if (!Branches.ContainsKey(key)
                || (cell.Value == JsonProperty.NullText && Branches.Remove(key)))
                Cells.Add(key, cell);
            else
                Misfits.Warning(
                    "The change from PropertyTree to Property is not supported for values other than 'null'!");
        }
        foreach (var (cell, oldValue) in changed) cell.SendUpdateEvent(oldValue);
        OnObjectChanged();
    }

    /// <summary>Whether this very node has an entry of this very key, "/" or not.</summary>
    internal bool HasOwnKey(string key) => Properties.ContainsKey(key) || PropertyTrees.ContainsKey(key);

    /// <summary>For building a new tree: the key is no path, and nobody listens yet.</summary>
    internal void Put(string key, SmartProperty<string> cell) => Cells.Add(key, cell);

    protected virtual void OnObjectChanged() => ObjectChanged?.Invoke();

    static bool IsGiven(string? key)
    {
        if (key is null) Exceptions.Throw(new ArgumentNullException(nameof(key)));
        return key is not null;
    }

    bool TryAdd(string key, SmartProperty<string> cell)
    {
        if (!IsGiven(key)) return false;
        if (ContainsPropertyTreeKey(key))
        {
            Exceptions.Throw(new ArgumentException($"A property with the same key '{key}' already exists in the "
                + "property tree. Consider using AddOrUpdateProperty method if you want different behaviour."));
            return false;
        }
        Cells.Add(key, cell);
        return TellIf(true);
    }

    bool TellIf(bool hasChanged)
    {
        if (hasChanged) OnObjectChanged();
        return hasChanged;
    }

    T? Resolve<T>(string path, Func<PropertyTree, IReadOnlyDictionary<string, T>> entries, bool warns = false)
        where T : class
    {
        var (tree, key) = (this, path);
        while (true)
        {
            if (entries(tree).TryGetValue(key, out var entry)) return entry;
            if (key.Split(ConfigTreeSeparatorChar, 2) is not [var first, var rest]) return null;
            if (!tree.PropertyTrees.TryGetValue(first, out var inner)) break;
            (tree, key) = (inner, rest);
        }
        if (warns) Log.WarningFormat("Requested path {0} cannot be resolved in property tree ", path);
        return null;
    }

    // Nothing here calls what follows.

    public void AddProperty(string key, SmartProperty<string> cell) => TryAdd(key, cell);
}
