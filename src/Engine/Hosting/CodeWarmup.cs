using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.Hosting;

/// <summary>
/// Readies the program's methods beside the frame loop. Even one that was compiled ahead of time has to be linked when
/// it is first called, and a frame in which something happens for the first time calls hundreds.
/// </summary>
public static class CodeWarmup
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    /// <summary>Starts a thread that goes through the assemblies of some types. Nothing waits for it.</summary>
    public static void Begin(TypeRegistry types) =>
        new Thread(() => Prepare(types)) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();

    static void Prepare(TypeRegistry types)
    {
        var methods =
            from assembly in types.All.Select(type => type.Assembly).Distinct()
            from type in assembly.GetTypes()
            where !type.IsSubclassOf(typeof(Delegate))
            from method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own))
            where !method.IsAbstract && !method.ContainsGenericParameters
                && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl)
            select method;
        foreach (var method in methods) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
