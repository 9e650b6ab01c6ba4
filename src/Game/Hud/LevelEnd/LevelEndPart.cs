using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>A piece of the level-end screen. All move under one owner, so one click can finish them all.</summary>
public abstract class LevelEndPart : Component
{
    /// <summary>The owner of every tween on the screen.</summary>
    protected LevelEndUI Screen => field ??= Object.GetInParents<LevelEndUI>()!;

    /// <summary>Runs a number from one value to another, slowing down towards the end.</summary>
    protected Tween Count(float from, float to, float seconds, Action<float> show) =>
        Tween.Value(Screen, from, to, seconds, show).Eased(Ease.OutCubic);

    /// <summary>Brings an element from where it is authored to its place, fading it in if it has a group.</summary>
    protected Tween SlideHome(Element element, float seconds)
    {
        var (start, group) = (element.Position, element.Object.Get<Group>());
        return Count(0, 1, seconds, done =>
        {
            element.Position = start * (1 - done);
            group?.Alpha = done;
        });
    }
}
