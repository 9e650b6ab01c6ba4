/*
 * Adds a slider per axis for the local scale, then for the local position, with ranges worked out
 * once from the values at drawing time.
 */
namespace Tervani.Tester;

/// <summary>An object's scale and place in its parent, each within reach of what it is now.</summary>
[ComponentFoldout(typeof(SceneObject), overridable: true)]
public sealed class TransformComponentFoldout : IComponentFoldout
{
    const float Reach = 2;
    const string Axes = "XYZ";

    public void FillComponent(IElementFactory factory, Entity component)
    {
        var target = (SceneObject)component;
        foreach (var (axis, letter) in Axes.Index())
        {
            float scale = target.LocalScale[axis];
            // Reads the vector anew at each move, so the other two axes keep their present values.
            // A scale of 3 can go from 1.5 to 6.
            factory.AddSlider($"Scale {letter}", scale / Reach, scale * Reach, scale,
                value => target.LocalScale = target.LocalScale.WithElement(axis, value));
        }
        foreach (var (axis, letter) in Axes.Index())
        {
            // A place of 5 can go from 3 to 7.
            float place = target.LocalPosition[axis];
            factory.AddSlider($"Pos {letter}", place - Reach, place + Reach, place,
                value => target.LocalPosition = target.LocalPosition.WithElement(axis, value));
        }
    }
}
