using System.Collections;
using System.Reflection;

namespace Tervani;

/// <summary>
/// What a section's list held before a check sorted or cleaned it. Patches name entries by the places they had then.
/// </summary>
sealed record ConfiguredList(object Owner, FieldInfo Field, object?[] Entries)
{
    public bool HasMoved => Field.GetValue(Owner) is not IList list
        || !list.Cast<object?>().Take(Entries.Length).SequenceEqual(Entries);

    /// <summary>The lists of an object and of its parts.</summary>
    public static IEnumerable<ConfiguredList> AllOf(object owner)
    {
        foreach (var field in JsonUtility.GetSerializableFields(owner.GetType()))
        {
            if (field.GetValue(owner) is not { } value || value is string or ValueType or Array or IDictionary) continue;
            if (value is IList list) yield return new(owner, field, [.. list.Cast<object?>()]);
            else foreach (var inner in AllOf(value)) yield return inner;
        }
    }

    /// <summary>Closes the gaps that withdrawn entries leave.</summary>
    public void DropAbsent()
    {
        if (Array.IndexOf(Entries, null) >= 0) Fill(Entries.Where(entry => entry is not null));
    }

    public void Restore() => Fill(Entries);

    void Fill(IEnumerable<object?> entries)
    {
        if (Field.GetValue(Owner) is not IList list) return;
        list.Clear();
        foreach (var entry in entries) list.Add(entry);
    }
}
