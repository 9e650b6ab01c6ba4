using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>A field or property that content sets or cloning copies.</summary>
sealed class Member
{
    const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, Member[]> Known = new();

    readonly MemberInfo declared;

    Member(MemberInfo declared, ClonedAttribute mark, Func<object?, object?> get, Action<object?, object?> set) =>
        (this.declared, Authored, Get, Set) = (declared, mark as AuthoredAttribute, get, set);

    public string Name => declared.Name;

    public Type Type => (declared as FieldInfo)?.FieldType ?? ((PropertyInfo)declared).PropertyType;

    /// <summary>Null for a member that is only cloned.</summary>
    public AuthoredAttribute? Authored { get; }

    public Func<object?, object?> Get { get; }

    public Action<object?, object?> Set { get; }

    /// <summary>Whether the code says that it is never null.</summary>
    public bool IsRequired => Authored is not null && (declared is FieldInfo known
        ? new NullabilityInfoContext().Create(known)
        : new NullabilityInfoContext().Create((PropertyInfo)declared)).ReadState == NullabilityState.NotNull;

    /// <summary>The marked members of a type, those of its bases first.</summary>
    public static Member[] Of(Type type) => Known.GetOrAdd(type, static type =>
    [
        .. type.BaseType is { } basis ? Of(basis) : [],
        .. type.GetMembers(Own).Select(Describe).OfType<Member>(),
    ]);

    /// <summary>A new value with its defaults; for a record that has no empty constructor, with none.</summary>
    public static object Blank(Type type) => type.IsValueType || type.GetConstructor(Own, []) is not null
        ? Activator.CreateInstance(type, nonPublic: true)!
        : System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(type);

    static Member? Describe(MemberInfo member)
    {
        var isPublic = member is FieldInfo { IsPublic: true } or PropertyInfo { GetMethod.IsPublic: true };
        var mark = member.GetCustomAttribute<ClonedAttribute>()
            ?? (isPublic ? member.DeclaringType!.GetCustomAttribute<AuthoredAttribute>() : null);
        if (mark is null) return null;
        return member switch
        {
            FieldInfo field => new Member(member, mark, field.GetValue, field.SetValue),
            PropertyInfo property when property.GetIndexParameters().Length > 0 => null,
            PropertyInfo { CanWrite: true } property => new Member(member, mark, property.GetValue, property.SetValue),
            PropertyInfo when member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", Own) is { } backing =>
                new Member(member, mark, backing.GetValue, backing.SetValue),
            _ => null,
        };
    }
}
