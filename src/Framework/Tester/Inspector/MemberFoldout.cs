/*
 * Draws a component by reflection alone, so it needs no code per type. FillComponent lists the
 * settings of each class from the most derived up to the root, then the buttons. AddSetting picks
 * a control by the value's runtime type and writes changes straight back to the component, while
 * Invoke runs a button's method and logs what it throws.
 */
using System.Reflection;

namespace Tervani.Tester;

/// <summary>
/// Draws any component: its public fields and authored settings, and a button for each operation without arguments.
/// </summary>
sealed class MemberFoldout : IComponentFoldout
{
    /// <summary>
    /// DeclaredOnly goes with the walk up the base types: it stops inherited members from being
    /// listed twice, and the walk reaches private members of base classes, which reflection on the
    /// derived type leaves out.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public void FillComponent(IElementFactory factory, Entity component)
    {
        for (var type = component.GetType(); type is not null; type = type.BaseType)
            foreach (var member in type.GetMembers(Declared).Where(IsSetting))
                AddSetting(factory, component, member);

        factory.AddLabel("Public methods:");
        foreach (var method in component.GetType().GetMethods().Where(IsAction))
            factory.AddButton(method.Name, () => Invoke(method, component));
    }

    /// <summary>
    /// A public field qualifies by itself; other fields, and properties of any visibility, need the
    /// attribute.
    /// </summary>
    static bool IsSetting(MemberInfo member) =>
        member is FieldInfo { IsPublic: true }
        || (member is FieldInfo or PropertyInfo && member.IsDefined(typeof(AuthoredAttribute)));

    /// <summary>
    /// Special names are property and event accessors. The last test drops what Component and its
    /// bases declare, but an override in a subclass counts as declared there and stays.
    /// </summary>
    static bool IsAction(MethodInfo method) =>
        method is { IsStatic: false, IsSpecialName: false, IsGenericMethod: false }
        && method.ReturnType == typeof(void) && method.GetParameters().Length == 0
        && !typeof(Component).IsAssignableTo(method.DeclaringType);

    static void AddSetting(IElementFactory factory, Entity component, MemberInfo member)
    {
        var (field, property) = (member as FieldInfo, member as PropertyInfo);
        object? value = field is null ? property!.GetValue(component) : field.GetValue(component);
        // Null for a property without a setter, which sends the switch below to its default, a
        // plain label.
        Action<object?, object?>? set =
            field is not null ? field.SetValue : property!.CanWrite ? property.SetValue : null;
        switch (set is null ? null : value)
        {
            case bool flag:
                factory.AddToggle(member.Name, flag, isOn => set!(component, isOn));
                break;
            // NaN and infinity fall through to the label, as no slider range can be built around
            // them.
            case float or int when Convert.ToSingle(value) is var number && float.IsFinite(number):
                // An int member must be given a boxed int, as reflection does not narrow a float;
                // 2.9 is stored as 2. The cast to object keeps the conditional from turning the
                // int back into a float.
                AddSlider(factory, member, number, moved => set!(component, value is int ? (int)moved : (object)moved));
                break;
            default:
                factory.AddLabel($"{member.Name}: {value}").WithClass(UIStyles.LogLabel).Plain = true;
                break;
        }
    }

    /// <summary>An end that is not declared lies at 0 or 1, or at twice the number where that is further out.</summary>
    static void AddSlider(IElementFactory factory, MemberInfo member, float number, Action<float> set)
    {
        var range = member.GetCustomAttribute<AuthoredAttribute>() ?? new();
        // With neither end declared, 5 gives a range of 0 to 10, and -3 gives -6 to 1.
        float low = double.IsFinite(range.Min) ? (float)range.Min : Math.Min(0, 2 * number);
        float high = double.IsFinite(range.Max) ? (float)range.Max : Math.Max(1, 2 * number);
        factory.AddSlider(member.Name, low, high, number, set);
    }

    static void Invoke(MethodInfo method, Entity component)
    {
        try
        {
            // The flag lets the method's own exception arrive in the catch, not one wrapped by
            // reflection.
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        catch (Exception failure)
        {
            Log.Info($"[{nameof(BasicInspectorFoldout)}] exception when invoking method from button : {failure}");
        }
    }
}
