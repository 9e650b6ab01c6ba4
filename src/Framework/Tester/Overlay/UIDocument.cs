using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The overlay's element tree: built from its layout when enabled, and dropped when disabled.</summary>
public sealed class UIDocument : Component
{
    public Template? Layout { get; set; }

    public PanelSettings? PanelSettings { get; set; }

    /// <summary>Where it lies among the screens.</summary>
    public int SortingOrder { get; set; }

    /// <summary>The top of the tree, while there is one.</summary>
    public SceneObject? Root { get; private set; }

    /// <summary>The element of a name and kind, if the layout has one.</summary>
    public T? Find<T>(string name) where T : Element => Root?.FindDeep(name)?.Get<T>();

    /// <summary>Scales the tree's body: the more dots are taken to be in an inch, the smaller it is.</summary>
    public void SetReferenceDpi(float dpi) =>
        Root?.GetInChildren<ScaledCanvas>()?.Scale = (PanelSettings?.ScreenDpi ?? dpi) / dpi;

    protected override void OnEnable() => Root = Layout?.Spawn(Object,
        tree => tree.AllInChildren<Canvas>().ForEach(canvas => canvas.Order = SortingOrder));

    protected override void OnDisable()
    {
        Root?.SetActive(false);
        Root?.Destroy();
        Root = null;
    }
}
