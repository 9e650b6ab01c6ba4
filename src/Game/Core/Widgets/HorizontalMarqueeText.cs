using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>
/// Runs a line of text through its parent from right to left, or centres it if it fits. The label is anchored left.
/// </summary>
public sealed class HorizontalMarqueeText : Component
{
    /// <summary>Units a second.</summary>
    [Authored(Min = 0.01)] float scrollSpeed = 0.2f;

    /// <summary>Seconds between two passes.</summary>
    [Authored(Min = 0)] float delayBetweenLoops = 1.5f;

    [Child(".")] Label text = null!;

    /// <summary>Changes the line and begins anew.</summary>
    public void SetMessage(string message)
    {
        text.Text = message;
        Restart();
    }

    /// <summary>Begins anew at the right edge.</summary>
    public void Restart()
    {
        StopRoutines();
        if (IsActive) Run(Scroll());
    }

    protected override void OnEnable() => Restart();

    IEnumerator<Wait> Scroll()
    {
        while (true)
        {
            yield return Wait.NextFrame();
            var (window, length) = (text.Parent?.Width ?? 0, text.Width);
            if (window <= 0 || length <= 0) continue;

            var overflows = length > window;
            for (var x = window; overflows && x > -length; x -= scrollSpeed * Clock.Delta)
            {
                MoveTo(x);
                yield return Wait.NextFrame();
            }
            MoveTo(overflows ? -length : (window - length) / 2);
            yield return Wait.Seconds(delayBetweenLoops);
        }
    }

    void MoveTo(float x) => text.Position = text.Position with { X = x };
}
