namespace Tervani.Native;

/// <summary>The framework's one door to the device: its facts, its classes by name, and the vendors' kits.</summary>
public static class Phone
{
    public const string PlayerClass = "com.tervani.player.Player";

    /// <summary>What the device and the installed app say about themselves.</summary>
    public static IDeviceFacts Facts => Runtime.Facts;

    /// <summary>The phone's object for the running app.</summary>
    public static INativeObject CurrentActivity => Class(PlayerClass).Get<INativeObject>("currentActivity");

    static INativeRuntime Runtime => Sdk<INativeRuntime>();

    /// <summary>A native class, for its static methods and fields.</summary>
    /// <exception cref="NativeCallException">The device has no such class.</exception>
    public static INativeObject Class(string name) => Runtime.Open(name);

    /// <summary>A new object of a native class.</summary>
    /// <exception cref="NativeCallException">The device has no such class.</exception>
    public static INativeObject New(string className, params object?[] arguments) =>
        Runtime.Create(className, arguments);

    /// <summary>This world's one implementation of a vendor's interface, found by type.</summary>
    /// <exception cref="NativeCallException">Nothing implements it.</exception>
    public static T Sdk<T>() where T : class => World.Local<Installed<T>>().Instance ??= Find<T>();

    static T Find<T>() => World.Current.Types.Implementing<T>().FirstOrDefault() is { } type
        ? (T)Activator.CreateInstance(type, nonPublic: true)!
        : throw new NativeCallException($"Nothing on this device implements {typeof(T).Name}.");

    sealed class Installed<T>
    {
        public T? Instance { get; set; }
    }
}
