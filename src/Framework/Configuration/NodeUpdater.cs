using System.Collections;

namespace Tervani;

/// <summary>
/// Changes an object in place to what a patch says. An entry that does not fit is logged and left out.
/// </summary>
static class NodeUpdater
{
    /// <summary>How far behind a list's end an index may point; one wild number must not eat all memory.</summary>
    const int LongestGap = 1000;

    public static void UpdateContents(object target, PropertyTree patch)
    {
        if (target is IExternalUpdateController { WantsExternalUpdates: false } or string or ValueType) return;
        (target as ConfigNode)?.Uncheck();
        var isUpdated = target switch
        {
            IList sequence when ReflectionUtility.IsListOrArray(target.GetType()) => UpdateSequence(sequence, patch),
            IDictionary map when ReflectionUtility.IsDictionary(target.GetType()) => UpdateDictionary(map, patch),
            _ => UpdateFields(target, patch),
        };
        if (!isUpdated) return;
        if (target is ConfigNode node) Engine.Log.Guard(node.Check);
        if (target is IExternalUpdateNotifier notifier) Engine.Log.Guard(notifier.UpdatedExternally);
    }

    static bool UpdateFields(object target, PropertyTree patch)
    {
        if (patch.ContainsPropertyKey(JsonSerializer.EncodedTypeKey)) return true;
        UpdateEntries(patch, key =>
        {
            if (JsonUtility.AnyField(target.GetType(), key) is { } field)
                return new Slot(field.FieldType, field.GetValue(target), value => field.SetValue(target, value));
            Misfits.Error("Could not find field `{0}` for object of type <{1}>", key, target.GetType());
            return null;
        });
        return true;
    }

    static bool UpdateDictionary(IDictionary map, PropertyTree patch)
    {
        if (map.GetType().GenericTypeArguments is not [var keyType, var valueType] || !JsonUtility.IsKeyType(keyType))
        {
            Misfits.Error("Can't update contents in dictionary of type <{0}>. The key needs to be a string, enum, "
                + "or a primitive", map.GetType().Name);
            return false;
        }
        UpdateEntries(patch, text =>
        {
            var key = JsonScalars.Read(keyType, text, "key")!;
            var isNewScalar = !map.Contains(key) && patch.Properties.ContainsKey(text);
            return isNewScalar ? null : new Slot(valueType, map[key], value => map[key] = value);
        });
        return true;
    }

    static bool UpdateSequence(IList sequence, PropertyTree patch)
    {
        var elementType = ReflectionUtility.GetArrayTypeElementType(sequence.GetType());
        var length = patch.Properties.Keys.Concat(patch.PropertyTrees.Keys)
            .Select(key => int.TryParse(key, out var index) ? index + 1L : 0).DefaultIfEmpty().Max();
        if (length > sequence.Count + (sequence is Array ? 0 : patch.Count + LongestGap))
        {
            Misfits.Error(sequence is Array
                ? "Dynamic expansion of arrays is not supported through reflection. Array will not be updated!"
                : $"Index {length - 1} lies too far behind the end of the list. List will not be updated!");
            return false;
        }
        var blank = sequence.Count < length ? ReflectionUtility.GetDefaultValue(elementType) : null;
        while (sequence.Count < length) sequence.Add(blank);
        UpdateEntries(patch, key =>
        {
            var index = int.Parse(key);
            return new Slot(elementType, sequence[index], value => sequence[index] = value);
        });
        return true;
    }

    static void UpdateEntries(PropertyTree patch, Func<string, Slot?> slotOf)
    {
        foreach (var (key, tree) in patch.PropertyTrees)
            Attempt(key, slot =>
            {
                if (slot.Value is null) slot.Set(Json.DeserializeFromPropertyTree(slot.Type, tree));
                else UpdateContents(slot.Value, tree);
            });
        foreach (var (key, cell) in patch.Properties)
            Attempt(key, slot => slot.Set(JsonProperty.NullText.Equals(cell.Value, StringComparison.OrdinalIgnoreCase)
                ? ReflectionUtility.GetDefaultValue(slot.Type)
                : JsonScalars.Read(slot.Type, cell, key)));

        void Attempt(string key, Action<Slot> update)
        {
            if (Misfits.AreTooMany) return;
            try
            {
                if (slotOf(key) is { } slot) update(slot);
            }
            catch (Exception failure)
            {
                Misfits.Failure(key, failure);
            }
        }
    }

    /// <summary>A field, an element or an entry.</summary>
    sealed record Slot(Type Type, object? Value, Action<object?> Set);
}
