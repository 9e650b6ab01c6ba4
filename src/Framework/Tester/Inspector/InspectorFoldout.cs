/*
 * Replaces the component step of the basic tree: a component is drawn only if a foldout class is
 * declared for its type, and otherwise gets a label saying so. FindFoldouts builds the map from
 * component type to foldout class by reflection, on first use, and the instance then keeps it.
 */
using System.Reflection;

namespace Tervani.Tester;

/// <summary>The basic inspector's tree, with only the components that have a foldout of their own.</summary>
public sealed class InspectorFoldout : BasicInspectorFoldout
{
    public override string Name => "Inspector";

    Dictionary<Type, Type> Foldouts => field ??= FindFoldouts();

    protected override void HandleComponents(IElementFactory factory, IEnumerable<Entity> components)
    {
        foreach (var component in components)
        {
            try
            {
                // Looks up the exact runtime type, so a subclass of a declared component needs a
                // declaration of its own.
                if (Foldouts.ContainsKey(component.GetType()))
                    HandleComponent(factory.AddSubFactory(TitleOf(component)), component);
                else
                    factory.AddLabel($"{TitleOf(component)} Component foldout not declared");
            }
            catch (Exception failure)
            {
                Log.Info($"[{GetType().Name}] Exception trying to draw a component foldout for type"
                    + $" {component.GetType()}: {failure} ");
            }
        }
    }

    /// <summary>
    /// Makes a new drawer for each component, so foldout classes need a public constructor without
    /// parameters and keep no state between components.
    /// </summary>
    protected override void HandleComponent(IElementFactory factory, Entity component) =>
        ((IComponentFoldout)Activator.CreateInstance(Foldouts[component.GetType()])!).FillComponent(factory, component);

    static Dictionary<Type, Type> FindFoldouts()
    {
        Dictionary<Type, Type> foldouts = [];
        foreach (var foldout in World.Current.Types.Implementing<IComponentFoldout>())
        {
            foreach (var mark in foldout.GetCustomAttributes<ComponentFoldoutAttribute>())
            {
                // The first declaration for a type is entered without question; only later ones
                // reach the lines below.
                if (foldouts.TryAdd(mark.Type, foldout))
                    continue;
                Log.Warning($"{nameof(InspectorFoldout)} duplicate foldout for component {mark.Type.Name}"
                    + $" (defined in {foldout.Name})");
                // A later declaration wins unless it is overridable. Of two that are not, the last
                // one found stays.
                if (!mark.Overridable)
                    foldouts[mark.Type] = foldout;
            }
        }
        return foldouts;
    }
}
