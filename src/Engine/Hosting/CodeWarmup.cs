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

    /// <summary>Seconds in which the window, the first picture and the services have the machine.</summary>
    const float HeadStart = 0.5f;

    /// <summary>Has a thread go through the assemblies of some types. Not even quitting waits for it.</summary>
    public static async Task Begin(TypeRegistry types)
    {
        await Wait.Until(() => Scenes.Active.Roots.Count > 0, World.Current.Lifetime);
        await Wait.RealSeconds(HeadStart, World.Current.Lifetime);
        new Thread(() => Prepare(types)) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();
    }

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
