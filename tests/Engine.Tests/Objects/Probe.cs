/*
 * Supplies components that tests use as witnesses. A Probe notes its lifecycle calls in a Diary
 * kept per world, and Read returns and clears it. SteppingProbe adds the calls of enabling and
 * stepping, the ordered variants show who is created first, and Tidier runs an action while it is
 * destroyed.
 */
namespace Tests.Objects;

/// <summary>Writes each call that it gets into its world's <see cref="Diary"/>.</summary>
public class Probe : Component
{
    [Authored] bool survives, destroysItself, disablesItself;

    [Authored] public SceneObject? Friend { get; set; }

    [Authored] public List<Probe> Others { get; set; } = [];

    [Authored] public Signal Rang { get; } = new();

    /// <summary>The entries so far, which are then forgotten.</summary>
    public static string Read()
    {
        var text = string.Join(", ", World.Local<Diary>());
        World.Local<Diary>().Clear();
        return text;
    }

    public static void Write(string entry) => World.Local<Diary>().Add(entry);

    public void Note(string call) => Write($"{call} {Object.Name}");

    protected override void OnCreate()
    {
        // The entry is written first, so it is there even if the object destroys itself below.
        Note("create");
        if (survives) Object.KeepAcrossScenes();
        if (destroysItself) Object.Destroy();
    }

    protected override void OnStart()
    {
        Note("start");
        Enabled = !disablesItself;
    }

    protected override void OnDisable() => Note("disable");

    /// <summary>
    /// A component must still count as alive during its own destroy call; the other word would make
    /// a test's comparison fail.
    /// </summary>
    protected override void OnDestroy() => Note(this.IsAlive() ? "destroy" : "destroy-dead");

    sealed class Diary : List<string>;
}

/// <summary>
/// Lower numbers are created earlier, and a plain Probe comes after these three.
/// </summary>
[Order(-100)] public sealed class FirstProbe : Probe;

[Order(-99)] public sealed class SecondProbe : Probe;

[Order(-50)] public sealed class ThirdProbe : Probe;

public sealed class SteppingProbe : Probe
{
    protected override void OnEnable() => Note("enable");

    protected override void Step() => Note("step");

    protected override void LateStep() => Note("late");
}

/// <summary>Does something in its destroy call.</summary>
public sealed class Tidier : Component
{
    public Action? Tidy { get; set; }

    protected override void OnDestroy() => Tidy?.Invoke();
}
