/*
 * Copies in two passes. CopyTree first makes a bare twin of each object and component and notes
 * the pairs in twins; only then does CopyMembers fill the components, so that a reference to any
 * place in the tree finds its twin, whatever the order. CopyValue chooses by type how deep a value
 * is copied and calls back into CopyMembers for nested data. One instance serves one copy.
 */
using System.Collections;

namespace Engine;

/// <summary>Copies a tree of objects. References that point into the tree come to point into the copy.</summary>
sealed class Cloner
{
    readonly Dictionary<Entity, Entity> twins = [];
    readonly List<(Component Original, Component Twin)> components = [];

    /// <param name="original">The top of the tree.</param>
    /// <param name="parent">Must be inactive: nothing may be created before its fields are there.</param>
    public static SceneObject Copy(SceneObject original, SceneObject parent)
    {
        var cloner = new Cloner();
        var copy = cloner.CopyTree(original, parent);
        foreach (var (from, to) in cloner.components) cloner.CopyMembers(from, to);
        return copy;
    }

    SceneObject CopyTree(SceneObject original, SceneObject parent)
    {
        var twin = new SceneObject(original.Name, parent)
        {
            Tag = original.Tag,
            Layer = original.Layer,
            LocalPosition = original.LocalPosition,
            LocalRotation = original.LocalRotation,
            LocalScale = original.LocalScale,
        };
        twin.SetActive(original.IsActiveSelf);
        twins[original] = twin;
        foreach (var component in original.Components)
        {
            // The twin stays uncreated while its object is inactive, so OnCreate cannot run on
            // fields that are still unset.
            var copy = twin.Attach((Component)Activator.CreateInstance(component.GetType())!);
            twins[component] = copy;
            components.Add((component, copy));
        }
        foreach (var child in original.Children) CopyTree(child, twin);
        return twin;
    }

    object CopyMembers(object from, object to)
    {
        foreach (var member in Member.Of(from.GetType())) member.Set(to, CopyValue(member.Get(from)));
        return to;
    }

    /// <summary>
    /// Arrays are lists too, so their case must come before IList: an array has a fixed size and
    /// refuses Add. Entities outside the tree have no twin and stay shared, as do values without
    /// members.
    /// </summary>
    object? CopyValue(object? value) => value switch
    {
        null or string or Asset => value,
        Entity entity => twins.GetValueOrDefault(entity, entity),
        Signal signal => signal.CopyWires(target => twins.GetValueOrDefault(target, target)),
        Array array => CopyArray(array),
        IList list => CopyList(list),
        IDictionary table => CopyTable(table),
        _ when Member.Of(value.GetType()).Length > 0 => CopyMembers(value, Member.Blank(value.GetType())),
        _ => value,
    };

    Array CopyArray(Array array)
    {
        var copy = (Array)array.Clone();
        // Clone has already copied primitive elements by value; others are replaced one by one
        // below.
        if (array.GetType().GetElementType()!.IsPrimitive) return copy;
        for (var i = 0; i < copy.Length; i++) copy.SetValue(CopyValue(array.GetValue(i)), i);
        return copy;
    }

    IList CopyList(IList list)
    {
        // A read-only list would refuse Add, so the original and the copy share it.
        if (list.IsReadOnly) return list;
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list) copy.Add(CopyValue(item));
        return copy;
    }

    IDictionary CopyTable(IDictionary table)
    {
        var copy = (IDictionary)Activator.CreateInstance(table.GetType())!;
        foreach (DictionaryEntry entry in table) copy[entry.Key] = CopyValue(entry.Value);
        return copy;
    }
}
