namespace Tervani.Tester;

/// <summary>Keeps the elements that are made but lie in no panel, out of sight, until the overlay closes.</summary>
sealed class Workbench
{
    SceneObject? top;

    public event Action? OverlayClosed;

    public static Workbench Current => World.Local<Workbench>();

    public SceneObject Top => top is { IsDoomed: false } ? top : top = Hidden("TesterWorkbench");

    /// <summary>A new object on which nothing shows or runs.</summary>
    public static SceneObject Hidden(string name)
    {
        var holder = new SceneObject(name);
        holder.SetActive(false);
        holder.KeepAcrossScenes();
        return holder;
    }

    /// <summary>Tells the factories that the overlay has closed, and throws away what was left lying.</summary>
    public void Sweep()
    {
        OverlayClosed?.Invoke();
        top?.Destroy();
    }
}
