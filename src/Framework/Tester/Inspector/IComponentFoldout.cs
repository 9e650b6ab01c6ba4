namespace Tervani.Tester;

/// <summary>Draws one kind of component in the inspector; <see cref="ComponentFoldoutAttribute"/> says which.</summary>
public interface IComponentFoldout
{
    /// <param name="factory">Builds into the component's foldout.</param>
    /// <param name="component">A component, or the scene object itself, which stands for its pose.</param>
    void FillComponent(IElementFactory factory, Entity component);
}
