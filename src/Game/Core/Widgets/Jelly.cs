namespace Sunmerra.Core;

/// <summary>
/// Squashes and stretches a popup: its height is a damped spring, and its width moves against the height.
/// </summary>
sealed class Jelly(SceneObject popup)
{
    const float MinY = 0.04f, MinOpenDuration = 0.5f, MinCloseDuration = 0.18f;
    const float Squash = 0.38f, Damping = 0.48f, WidthLimit = 0.28f, LeastScale = 0.01f;

    /// <summary>At the end of an opening the swing has fallen to e to the minus this: about 1.5 %.</summary>
    const float Decay = 4.2f;

    readonly Vector3 rest = new(Usable(popup.LocalScale.X), Usable(popup.LocalScale.Y), popup.LocalScale.Z);

    /// <summary>Springs up from a thin strip, or from where an interrupted movement left it.</summary>
    public Tween Open(Entity owner, float seconds, bool continues)
    {
        if (!continues) SetHeight(MinY * rest.Y);
        var offset = popup.LocalScale.Y - rest.Y;
        return Tween.Progress(
            owner, Math.Max(seconds, MinOpenDuration), share => SetHeight(rest.Y + offset * OffsetLeft(share)));
    }

    public Tween Close(Entity owner, float seconds) =>
        Tween.Value(owner, popup.LocalScale.Y, MinY * rest.Y, Math.Max(seconds, MinCloseDuration), SetHeight)
            .Eased(Ease.InCubic);

    public void Rest() => popup.LocalScale = rest;

    /// <summary>What is left of the spring's first offset after a share of its time; below 0 it overshoots.</summary>
    static float OffsetLeft(float share)
    {
        var swing = Decay / Damping * MathF.Sqrt(1 - Damping * Damping);
        return MathF.Exp(-Decay * share) * (Decay / swing * MathF.Sin(swing * share) + MathF.Cos(swing * share));
    }

    static float Usable(float scale) => Math.Abs(scale) < LeastScale ? 1 : scale;

    void SetHeight(float height)
    {
        var widening = Math.Clamp((1 - height / Math.Max(rest.Y, LeastScale)) * Squash, -WidthLimit, WidthLimit);
        popup.LocalScale = new(Math.Max(rest.X * (1 + widening), LeastScale), Math.Max(height, LeastScale), rest.Z);
    }
}
