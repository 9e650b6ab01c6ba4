/*
 * Each extension hands Tween.To a getter, a setter, the goal, the duration and the value type's
 * own Lerp, so the tween writes through the public property and the setter's rules apply to each
 * write.
 */
namespace Engine.Interface;

/// <summary>Tweens of what an element has beside its object's pose.</summary>
public static class ElementTweens
{
    public static Tween TweenPosition(this Element element, Vector2 to, float seconds) =>
        Tween.To(element, () => element.Position, value => element.Position = value, to, seconds, Vector2.Lerp);

    public static Tween TweenColor(this Element element, Color to, float seconds) =>
        Tween.To(element, () => element.Color, value => element.Color = value, to, seconds, Color.Lerp);

    public static Tween TweenTint(this Element element, Color to, float seconds) =>
        Tween.To(element, () => element.Tint, value => element.Tint = value, to, seconds, Color.Lerp);

    /// <summary>
    /// Amount's setter clamps to 0..1, so a goal beyond 1 shows as 1.
    /// </summary>
    public static Tween TweenAmount(this Image image, float to, float seconds) =>
        Tween.To(image, () => image.Amount, value => image.Amount = value, to, seconds, float.Lerp);
}
