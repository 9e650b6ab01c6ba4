/*
 * Turns the loaded scenes into nested foldouts: FillContent makes a level for each scene,
 * AddObjects a row for each scene object, and FillObject the active toggle, components and
 * children of one object. HandleGameObject puts FillObject off until the row is opened, so deep
 * scenes cost nothing up front. Children go back through AddObjects, which repeats the pattern at
 * each depth. Subclasses change single steps through the virtual members and keep the walk.
 */
namespace Tervani.Tester;

/// <summary>The loaded scenes as a tree, each level built when it is first opened.</summary>
[DefaultVisibility(false)]
public class BasicInspectorFoldout : ITesterGUIFoldout
{
    public virtual string Name => "Basic Inspector";

    protected virtual bool ComponentsInSubFoldout => true;

    protected virtual bool ChildrenInSubFoldout => true;

    public virtual void FillContent(IElementFactory factory)
    {
        // The exact type test keeps this hint out of subclasses that inherit the method.
        if (GetType() == typeof(BasicInspectorFoldout))
        {
            factory.AddLabel("This foldout allows you to enable/disable game objects, "
                + "but can be extended for other uses").WithClass(UIStyles.DimText);
        }
        // A single scene gets no level of its own; its roots go straight into the panel.
        foreach (var scene in Scenes.All)
            HandleScene(Scenes.All.Count == 1 ? factory : factory.AddSubFactory(scene.Name), scene);
    }

    /// <summary>An object stands first among its own components, for its pose.</summary>
    protected static string TitleOf(Entity component) =>
        component is SceneObject ? "[Transform]" : $"[{component.GetType().Name}]";

    protected virtual void HandleScene(IElementFactory factory, Scene scene) => AddObjects(factory, scene.Roots);

    protected virtual void HandleGameObject(IElementFactory factory, SceneObject target) =>
        factory.Foldout!.Changed += isOpen =>
        {
            // Empty content means not yet filled, so reopening keeps what was built the first
            // time. The object may have been destroyed since its row was made, hence the last
            // test.
            if (isOpen && factory.Content.ChildCount == 0 && target.IsAlive())
                FillObject(factory, target);
        };

    protected virtual void HandleComponents(IElementFactory factory, IEnumerable<Entity> components)
    {
        foreach (var component in components)
        {
            // Caught for each component, so that one failure does not hide those after it.
            try
            {
                HandleComponent(factory.AddSubFactory(TitleOf(component)), component);
            }
            catch (Exception failure)
            {
                Log.Info($"[{GetType().Name}] Exception trying to draw a component foldout {failure} ");
            }
        }
    }

    protected virtual void HandleComponent(IElementFactory factory, Entity component)
    {
        IComponentFoldout drawer = component is SceneObject ? new TransformComponentFoldout() : new MemberFoldout();
        drawer.FillComponent(factory, component);
    }

    void AddObjects(IElementFactory factory, IEnumerable<SceneObject> objects)
    {
        // Walks a copy, so that the source may change while rows are added.
        foreach (var target in objects.ToList())
        {
            string count = target.Children.Count > 0 ? $"({target.Children.Count})" : "";
            HandleGameObject(factory.AddSubFactory($"{target.Name} {count}"), target);
        }
    }

    void FillObject(IElementFactory factory, SceneObject target)
    {
        factory.AddToggle("GameObject Active:", target.IsActiveSelf, target.SetActive);
        // The object itself counts too: with two components the title reads "[Components (3)]".
        Entity[] components = [target, .. target.Components];
        string title = $"[Components ({components.Length})]";
        HandleComponents(ComponentsInSubFoldout ? factory.AddSubFactory(title) : factory, components);
        if (target.Children.Count == 0)
            return;
        if (ChildrenInSubFoldout)
            factory = factory.AddSubFactory($"[Children ({target.Children.Count})]");
        else
            factory.AddLabel("Children:");
        AddObjects(factory, target.Children);
    }
}
