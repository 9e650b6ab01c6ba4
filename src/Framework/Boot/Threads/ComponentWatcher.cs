namespace Tervani;

/// <summary>Tells code that is no component what becomes of the object that carries this one.</summary>
public sealed class ComponentWatcher : Component
{
    public event Action? Destroyed, Disabled;

    public new event Action? Enabled;

    protected override void OnEnable() => Enabled?.Invoke();

    protected override void OnDisable() => Disabled?.Invoke();

    protected override void OnDestroy() => Destroyed?.Invoke();
}
