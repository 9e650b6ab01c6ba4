using System.Reflection;

namespace Sunmerra.Flow;

/// <summary>Task assets name the classes of cabin objects as text; this turns the names into classes.</summary>
public static class TaskTypes
{
    /// <summary>The class of that name, or null.</summary>
    public static Type? Find(string? name) => name switch
    {
        null or "" => null,
        "ThrashObject" => Find("TrashObject"),
        _ => World.Current.Types.Named(name),
    };

    /// <summary>The class that a task cannot run without; logs an error when there is none.</summary>
    public static Type? Resolve(string name)
    {
        var type = Find(name);
        if (type is null) Log.Error("Could not find type: " + name);
        return type;
    }

    /// <summary>Whether a class is the named one or derives from it.</summary>
    public static bool NameTargets(string? name, Type type) => Find(name)?.IsAssignableFrom(type) ?? false;

    /// <summary>Reports marked names that are no fitting class; at run time such a task would just end.</summary>
    internal static void CheckNames(BaseTaskSo task, Problems problems)
    {
        const BindingFlags Declared =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        for (var kind = task.GetType(); kind is not null; kind = kind.BaseType)
        {
            foreach (var member in kind.GetMembers(Declared))
            {
                if (member.GetCustomAttribute<BaseObjectTypeAttribute>() is not { } marker) continue;
                var value = member is FieldInfo field ? field.GetValue(task) : ((PropertyInfo)member).GetValue(task);
                var names = value as IEnumerable<string> ?? [(string?)value ?? ""];
                foreach (var name in names.Where(name => name.Length > 0))
                {
                    var fits = marker.Family.IsAssignableFrom(Find(name));
                    problems.Require(fits, member.Name, $"'{name}' is no class of {marker.Family.Name}");
                }
            }
        }
    }
}
