using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>
/// Counts the number in a label. A count that is tied to an object stops where it is when that is disabled.
/// </summary>
public static class UIValueTween
{
    public static Tween AnimateInt(Label label, int from, int to, float duration, Func<int, string> formatter,
        SceneObject? tieTo = null, Ease ease = Ease.OutCubic)
    {
        int? shown = null;
        return Count(label, duration, tieTo, ease, share =>
        {
            var value = (int)Math.Round(double.Lerp(from, to, share));
            if (value != shown) label.Text = formatter(value);
            shown = value;
        });
    }

    static Tween Count(Label label, float duration, SceneObject? tieTo, Ease ease, Action<float> show)
    {
        var tween = Tween.Progress(tieTo ?? (Entity)label, duration, show).Eased(ease);
        return tieTo is null ? tween : tween.WhileActive();
    }

    // Nothing here calls what follows.

    public static Tween AnimateFloat(Label label, float from, float to, float duration, Func<float, string> formatter,
        SceneObject? tieTo = null, Ease ease = Ease.OutCubic) =>
        Count(label, duration, tieTo, ease, share => label.Text = formatter(float.Lerp(from, to, share)));
}
