namespace Sunmerra.Cabin;

/// <summary>A list that the player holds up for a moment, without it taking up the hands.</summary>
public sealed class HeldPaper : Component
{
    const float RaiseSeconds = 0.35f, ReadSeconds = 2, LowerSeconds = 3;

    /// <summary>Metres by which it sinks out of view.</summary>
    static readonly Vector3 Lowered = new(-0.5f, -1, 0);

    [Child] SceneObject sheet = null!;

    /// <summary>Whether it is out.</summary>
    public bool IsShown => sheet.IsActiveSelf;

    /// <summary>Holds it up long enough for a glance, then puts it away.</summary>
    public void Read()
    {
        Raise();
        After(ReadSeconds, () => sheet.TweenLocalMove(Lowered, LowerSeconds).Eased(Ease.InSine).OnComplete(Hide));
    }

    /// <summary>Holds it up for so many real seconds, or until a scope ends.</summary>
    public void Hold(float seconds, Scope scope)
    {
        Raise();
        After(seconds, Hide).Unscaled();
        scope.Add(Hide);
    }

    void Raise()
    {
        Tween.KillAll(sheet);
        sheet.SetActive(true);
        sheet.LocalPosition = Lowered / 3;
        sheet.TweenLocalMove(Vector3.Zero, RaiseSeconds).Eased(Ease.OutCubic);
    }

    void Hide() => sheet.IfAlive()?.SetActive(false);
}
