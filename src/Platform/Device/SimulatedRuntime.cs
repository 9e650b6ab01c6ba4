/*
 * Maps class names to the types marked with them, and hands out their objects wrapped in a
 * NativeHandle. Open yields the world's one instance, Create a new object at each call; both throw
 * for an unknown name.
 */
using System.Reflection;
using Tervani.Native;

namespace Platform.Device;

/// <summary>The far side of the bridge: finds the class that plays a phone's class of a given name.</summary>
public sealed class SimulatedRuntime : INativeRuntime
{
    static readonly MethodInfo Local = typeof(World).GetMethod(nameof(World.Local))!;

    /// <summary>
    /// Names must be unique, or ToDictionary throws while the runtime is being constructed.
    /// </summary>
    readonly Dictionary<string, Type> classes = World.Current.Types.Implementing<INativeClass>()
        .Where(type => type.IsDefined(typeof(NativeClassAttribute), inherit: false))
        .ToDictionary(type => type.GetCustomAttribute<NativeClassAttribute>()!.Name);

    public IDeviceFacts Facts => DeviceProfile.Current;

    public INativeObject Open(string className) =>
        new NativeHandle(Local.MakeGenericMethod(Find(className)).Invoke(null, null)!);

    public INativeObject Create(string className, object?[] arguments) =>
        new NativeHandle(Activator.CreateInstance(Find(className), arguments)!);

    Type Find(string className) =>
        classes.GetValueOrDefault(className) ?? throw new NativeCallException($"There is no class {className}.");
}
