/*
 * Sets the members of a target that a JSON object names, converting each value to the member's
 * type. Fill finds the member, FillMember checks its range and stores the result, and Read picks a
 * reader by the kind of JSON; nested objects and lists lead back into Fill and Read. What does not
 * fit is reported under its field path and mostly becomes null, so that reading goes on with the
 * next entry. Readers throw InvalidCastException for a plain mismatch, and Read turns that into a
 * report. Class names are looked up in the current world, so there must be one.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Engine;

/// <summary>Turns JSON into the values of authored members, and reports whatever does not fit.</summary>
/// <param name="problems">Where to report.</param>
/// <param name="origin">The object from which paths are followed; assets have none.</param>
sealed class ValueReader(Problems problems, SceneObject? origin)
{
    /// <summary>
    /// Matched with exact case, unlike the names of members.
    /// </summary>
    const string TypeKey = "type";

    /// <summary>Sets the members that the JSON names and leaves the others as they are.</summary>
    public void Fill(object target, JsonElement json, string path)
    {
        if (json.ValueKind != JsonValueKind.Object)
        {
            problems.Add(path, $"expected {{ … }}, found {json.GetRawText()}");
            return;
        }
        // "type" is skipped only where it names the target's own class, as it has then done its
        // work in choosing that class. Otherwise it is treated as a member of that name.
        foreach (var entry in json.EnumerateObject())
            if (entry.Name != TypeKey || !NamesClass(entry.Value, target.GetType())) Fill(target, entry, path);
    }

    /// <summary>Sets one member.</summary>
    public void Fill(object target, JsonProperty entry, string path = "")
    {
        var field = path == "" ? entry.Name : $"{path}.{entry.Name}";
        var members = Member.Of(target.GetType());
        if (Find(members, entry.Name) is { } member) FillMember(target, member, entry.Value, field);
        else problems.Add(field, $"no such field; there are {string.Join(", ", AuthoredNames(members))}");
    }

    /// <summary>A blank value of the class that the JSON's "type" names, or else of the expected one.</summary>
    public object? Make(JsonElement json, Type expected, string field)
    {
        var type = expected;
        if (json.ValueKind == JsonValueKind.Object && json.TryGetProperty(TypeKey, out var name))
        {
            var named = World.Current.Types.Named(name.ToString(), expected);
            // An unknown name is refused only if the class has no authored member called "type".
            // If it has one, the entry is that member's value, and the expected class is used.
            if (named is null && Find(Member.Of(expected), TypeKey) is null)
                return Refuse(field, $"'{name}' is not a kind of {expected.Name}");
            type = named ?? expected;
        }
        return type.IsAbstract
            ? Refuse(field, $"needs a \"type\" that is a kind of {expected.Name}")
            : Member.Blank(type);
    }

    /// <summary>The object, or the component on it, that a member of this type takes.</summary>
    public static Entity? Pick(SceneObject? found, Type type) => type == typeof(SceneObject) ? found : found?.Get(type);

    /// <summary>
    /// Case is ignored, so "speed" finds Speed. Where several members match, the last in the array
    /// wins.
    /// </summary>
    static Member? Find(Member[] members, string name) => Array.FindLast(members,
        member => member.Authored is not null && member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static IEnumerable<string> AuthoredNames(Member[] members) =>
        members.Where(member => member.Authored is not null).Select(member => member.Name);

    static bool NamesClass(JsonElement name, Type type) =>
        name.ToString() == type.Name || name.ToString() == type.FullName;

    void FillMember(object target, Member member, JsonElement json, string field)
    {
        // The range is compared for a bare number only, before conversion; a number outside it
        // leaves the member unchanged.
        var (least, most) = (member.Authored!.Min, member.Authored.Max);
        if (json.ValueKind == JsonValueKind.Number && (json.GetDouble() < least || json.GetDouble() > most))
        {
            problems.Add(field, $"{json} is not between {least} and {most}");
            return;
        }
        try
        {
            // The present value is fetched only for a JSON object, which may change it in place. A
            // struct arrives boxed, so its changes reach the target only through the Set below.
            var value =
                Read(json, member.Type, field, json.ValueKind == JsonValueKind.Object ? member.Get(target) : null);
            // Null from a refusal must not overwrite what the member holds; null written in the
            // JSON is passed on.
            if (value is not null || json.ValueKind == JsonValueKind.Null) member.Set(target, value);
        }
        catch (TargetInvocationException failure)
        {
            // Reflection wraps what a constructor or parser throws, and Read lets that wrapper
            // through. The innermost message is the one that says what went wrong.
            problems.Add(field, failure.GetBaseException().Message);
        }
    }

    object? Read(JsonElement json, Type type, string field, object? present = null)
    {
        // An int? is read as an int, since a boxed int can be stored in either.
        type = Nullable.GetUnderlyingType(type) ?? type;
        try
        {
            return json.ValueKind switch
            {
                JsonValueKind.Null when !type.IsValueType => null,
                JsonValueKind.True or JsonValueKind.False when type == typeof(bool) => json.GetBoolean(),
                JsonValueKind.Number => ReadNumber(json, type),
                JsonValueKind.String => ReadText(json.GetString()!, type, field),
                JsonValueKind.Array => ReadArray(json, type, field),
                JsonValueKind.Object => ReadObject(json, type, field, present),
                _ => throw new InvalidCastException(),
            };
        }
        catch (Exception failure)
            when (failure is InvalidCastException or InvalidOperationException or OverflowException)
        {
            // A nested value is read by its own call, so a mismatch in a list is reported at the
            // item, such as "sizes[2]", and the other items are still read.
            return Refuse(field, $"expected {type.Name}, found {json.GetRawText()}");
        }
    }

    static object ReadNumber(JsonElement json, Type type)
    {
        var number = json.GetDouble();
        if (type == typeof(double)) return number;
        if (type == typeof(float)) return Single(json);
        // One number fills all parts of a vector: 2 gives (2, 2, 2) for a Vector3.
        if (type == typeof(Vector2)) return new Vector2(Single(json));
        if (type == typeof(Vector3)) return new Vector3(Single(json));
        if (type == typeof(Vector4)) return new Vector4(Single(json));
        // Whole-number types take 3 and 3.0 but not 2.5. Enums are not primitive, so they are
        // refused here and must be written by name. A number too large for the type, such as 300
        // for a byte, overflows in the conversion below, which Read reports as well.
        if (!type.IsPrimitive || type == typeof(bool) || number % 1 != 0) throw new InvalidCastException();
        return Convert.ChangeType(json.GetDecimal(), type, CultureInfo.InvariantCulture);
    }

    object? ReadText(string text, Type type, string field)
    {
        if (type == typeof(string)) return text;
        // TryParse also accepts digits, even for a value that the enum does not define, hence the
        // check of the first character. Empty text fails to parse first, so text[0] is never
        // reached for it.
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var value) && !char.IsDigit(text[0])
                ? value
                : Refuse(field, $"'{text}' is not a {type.Name}");
        if (type == typeof(Template))
            return Content.FindTemplate(text) ?? Refuse(field, $"no template is called '{text}'");
        // Looked up as any asset and then checked, so an asset of another kind under this name is
        // refused too.
        if (type.IsAssignableTo(typeof(Asset)))
            return Content.FindAsset<Asset>(text) is { } asset && type.IsInstanceOfType(asset)
                ? asset
                : Refuse(field, $"no {type.Name} is called '{text}'");
        // A member typed as a plain interface is taken to mean a component that implements it.
        if (type.IsAssignableTo(typeof(Entity)) || type.IsInterface && !type.IsGenericType)
            return Follow(text, type, field);
        if (Implements(type, typeof(IContentFile<>)))
            return Call(nameof(FindFile), type, text) ?? Refuse(field, $"no {type.Name} is called '{text}'");
        // Primitives are left out, so "5" in quotes does not pass for a number.
        if (Implements(type, typeof(IParsable<>)) && !type.IsPrimitive)
            return Call(nameof(Parse), type, text) ?? Refuse(field, $"'{text}' is not a {type.Name}");
        throw new InvalidCastException();
    }

    object ReadArray(JsonElement json, Type type, string field)
    {
        if (type == typeof(Vector2)) return new Vector2(Numbers(json, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(json, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(json, 4));
        if (type == typeof(Quaternion)) return Rotations.Euler(new Vector3(Numbers(json, 3)));
        // Wires that were refused come back as null and are dropped by OfType; the others are
        // kept.
        if (type == typeof(Signal))
            return Signal.Wired(json.EnumerateArray().Select(wire => ReadWire(wire.ToString(), field))
                .OfType<Signal.Wire>());

        // The item type comes from an array's element or from the single type argument, as in
        // List<int>.
        var itemType = type.GetElementType()
            ?? (type.GenericTypeArguments is [var only] ? only : throw new InvalidCastException());
        // A refused item leaves the default in its slot, so later items keep their index. The
        // array itself serves where the type allows it, as for IReadOnlyList<int>; otherwise it is
        // handed to a constructor that takes it, as List<int> has.
        var items = Array.CreateInstance(itemType, json.GetArrayLength());
        foreach (var (index, item) in json.EnumerateArray().Index())
            items.SetValue(Read(item, itemType, $"{field}[{index}]"), index);
        return type.IsInstanceOfType(items) ? items : Activator.CreateInstance(type, [items])!;
    }

    object? ReadObject(JsonElement json, Type type, string field, object? present)
    {
        if (type.GenericTypeArguments is [var keyType, var valueType] && type.IsAssignableTo(typeof(IEnumerable)))
            return ReadTable(json, keyType, valueType, field);
        var isAsset = type.IsAssignableTo(typeof(Asset));
        // Objects and components can't be written in place, only named by path. An abstract type
        // may pass, because Make can still find a concrete class through "type".
        if (type.IsAssignableTo(typeof(Entity)) || !isAsset && !type.IsAbstract && Member.Of(type).Length == 0)
            throw new InvalidCastException();

        // Without a "type" the present value is filled further, so members that the JSON leaves
        // out keep what they hold. An asset, or an object with a "type", starts from a blank one.
        var keepsPresent = present is not null && !isAsset && !json.TryGetProperty(TypeKey, out _);
        if ((keepsPresent ? present : Make(json, type, field)) is not { } value) return null;
        Fill(value, json, field);
        // An asset written in place has no name of its own, so it gets one from its class and
        // field. It is listed only after it is filled, with a reporter that puts the field before
        // later problems.
        if (value is Asset inPlace)
        {
            inPlace.Name = $"{value.GetType().Name} at {field}";
            World.Current.Content.ReadAssets.Add((inPlace, problems.Inside(field)));
        }
        return value;
    }

    IDictionary ReadTable(JsonElement json, Type keyType, Type valueType, string field)
    {
        var table = (IDictionary)Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(keyType, valueType))!;
        foreach (var entry in json.EnumerateObject())
        {
            var place = $"{field}.{entry.Name}";
            // "7" becomes the key 7 in a table with int keys. Other key types are read like any
            // text. An int key that doesn't parse ends in the exception of ReadText, which refuses
            // the whole table.
            var key = keyType == typeof(int) && int.TryParse(entry.Name, out var number)
                ? number
                : ReadText(entry.Name, keyType, place);
            // An entry whose key or value comes out null is left out. Of entries with equal keys
            // the last one stays.
            if (key is not null && Read(entry.Value, valueType, place) is { } value) table[key] = value;
        }
        return table;
    }

    /// <summary>Follows "path" or "path:Class" to an object or a component.</summary>
    Entity? Follow(string text, Type type, string field)
    {
        // Only exactly one colon separates a class; with more, the whole text is taken as the
        // path.
        var (path, className) = text.Split(':') is [var before, var after] ? (before, after) : (text, null);
        if (origin?.FindNearest(path) is not { } found) return Refuse<Entity>(field, $"no object is called '{path}'");
        var wanted = className is null ? type : World.Current.Types.Named(className, type);
        return (wanted is null ? null : Pick(found, wanted))
            ?? Refuse<Entity>(field, $"'{path}' has no {className ?? type.Name}");
    }

    /// <summary>Reads "path:Class.Operation(argument)"; without a class the operation is the object's own.</summary>
    Signal.Wire? ReadWire(string text, string field)
    {
        if (text.Split(':', 2) is not [var path, var call])
            return Refuse<Signal.Wire>(field, $"'{text}' is not of the form path:Class.Operation");
        // "Door:Hinge.Open(0.5)" has given the path "Door" and now gives the name "Hinge.Open" and
        // the argument "0.5". Empty brackets count as no argument, so "Open()" equals "Open".
        var (name, argument) = call.TrimEnd(')').Split('(', 2) is [var head, var inner and not ""]
            ? (head, inner)
            : (call.TrimEnd('(', ')'), null);
        // Searched in the name alone, so a dot in the argument does no harm. The last dot counts,
        // which lets the class name contain dots itself.
        var dot = name.LastIndexOf('.');
        var target = dot < 0
            ? Follow(path, typeof(SceneObject), field)
            : Follow($"{path}:{name[..dot]}", typeof(Component), field);
        if (target is null) return null;

        // Overloads are told apart by their number of parameters, not by type; the first match is
        // used.
        var operation = Array.Find(target.GetType().GetMethods(),
            method => method.Name == name[(dot + 1)..] && method.GetParameters().Length == (argument is null ? 0 : 1));
        if (operation is null)
            return Refuse<Signal.Wire>(field, $"{target.GetType().Name} has no operation for '{call}'");
        if (argument is null) return new Signal.Wire(target, operation, []);
        var type = operation.GetParameters()[0].ParameterType;
        // ReadText turns primitives away, so they are parsed directly here.
        var value = type.IsPrimitive ? Call(nameof(Parse), type, argument) : ReadText(argument, type, field);
        return value is null
            ? Refuse<Signal.Wire>(field, $"'{argument}' does not fit {name}")
            : new Signal.Wire(target, operation, [value]);
    }

    static float[] Numbers(JsonElement json, int count) => json.GetArrayLength() == count
        ? [.. json.EnumerateArray().Select(Single)]
        : throw new InvalidCastException();

    /// <summary>What is too large would be read as infinity, which no wait ever reaches.</summary>
    static float Single(JsonElement json) =>
        float.IsFinite(json.GetSingle()) ? json.GetSingle() : throw new OverflowException();

    static bool Implements(Type type, Type contract) => Array.Exists(type.GetInterfaces(),
        known => known.IsGenericType && known.GetGenericTypeDefinition() == contract);

    /// <summary>
    /// The type is known only at run time, so the generic method is closed over it by reflection.
    /// Callers must first make sure that it meets the method's constraint, or MakeGenericMethod
    /// throws.
    /// </summary>
    static object? Call(string generic, Type type, string text) => typeof(ValueReader)
        .GetMethod(generic, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type).Invoke(null, [text]);

    static object? FindFile<T>(string name) where T : class, IContentFile<T> => Content.FindFile<T>(name);

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on every machine.
    /// </summary>
    static object? Parse<T>(string text) where T : IParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;

    object? Refuse(string field, string message) => Refuse<object>(field, message);

    /// <summary>
    /// Returns null so that a refusal can stand as the result of an expression, typically after ??.
    /// </summary>
    T? Refuse<T>(string field, string message) where T : class
    {
        problems.Add(field, message);
        return null;
    }
}
