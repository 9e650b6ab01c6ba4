/*
 * Appends each message as a line to a foldout, counts it in the title and drops the oldest lines
 * beyond the capacity. Log has Line build the element, then Trim remove the surplus, and in an
 * expanded branch it brightens the foldout, which Fade dims again. The lines on show number
 * logCount minus removedCount, so Clear must reset both together with the status line.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <inheritdoc cref="ILogFoldout"/>
public sealed class LogFoldout : ILogFoldout
{
    const float MinimumLogOpacity = 0.7f, LogFadeSpeed = 0.6f;
    const string LeftArrow = "← ", RightArrow = "→ ";

    readonly IElementFactory factory;
    readonly string name;
    Label? status;
    int logCount, removedCount;
    bool isFading;

    public LogFoldout(IElementFactory factory, string? name, bool startOpen)
    {
        this.name = string.IsNullOrEmpty(name) ? "Logs" : name;
        this.factory = factory.GetSubFactory(this.name);
        Foldout.Body.SetClass(UIStyles.LogContent);
        (Foldout.IsOpen, Foldout.Opacity) = (startOpen, MinimumLogOpacity);
        Foldout.Header.Add(factory.GetButton("Clear", Clear).WithClass(UIStyles.ValueCopyClass));
        Clear();
    }

    public bool LogTimes { get; set; } = true;

    public int Capacity { get; set; } = 10;

    public FoldoutElement Foldout => factory.Foldout!;

    public Element GetVisualElement() => Foldout;

    public void LogIncoming(string message) => Log(LeftArrow + message);

    public void LogSent(string message) => Log(RightArrow + message);

    public void Log(string message)
    {
        if (!Foldout.IsAlive())
            return;
        Foldout.Add(Line(message));
        Foldout.Text = $"{name} ({++logCount})";
        Trim();
        if (!factory.IsBranchExpanded)
            return;
        Foldout.Opacity = 1;
        if (!isFading)
            Fade().Forget();
    }

    public void Clear()
    {
        // Clearing takes out the status line too, so its reference must go: with a stale one Trim
        // would not insert a new line at index 0, and ChildAt(1) would skip the oldest message.
        Foldout.Clear();
        (status, logCount, removedCount, Foldout.Text) = (null, 0, 0, $"{name} (0)");
    }

    Element Line(string message)
    {
        var label = factory.GetLabel(message).WithClass(UIStyles.LogLabel);
        if (!LogTimes)
            return label;
        var row = Elements.Row().WithClass(UIStyles.LogRow);
        row.Add(factory.GetLabel($"{Clock.RealTime:F2}s").WithClass("logTime"));
        row.Add(label);
        return row;
    }

    void Trim()
    {
        // With a capacity of 10, the eleventh message gives 11 - 0 > 10: the status line goes in
        // at 0, the oldest message, now at 1, is discarded, and 11 - 1 ends the loop. A lowered
        // capacity takes effect at the next message.
        while (logCount - removedCount > Math.Max(0, Capacity))
        {
            status ??= Foldout.Insert(0, factory.GetLabel("").WithClass(UIStyles.SmallText));
            Foldout.ChildAt(1).Discard();
            status.Text = $"<i><color=tester-dim>{++removedCount} lines removed</color></i>";
        }
    }

    /// <summary>
    /// From 1 down to 0.7 at 0.6 a second takes half a second. A message logged meanwhile only sets
    /// the opacity back to 1, and isFading keeps a second loop from doubling the speed.
    /// </summary>
    async Task Fade()
    {
        isFading = true;
        while (Foldout.Opacity > MinimumLogOpacity)
        {
            await Wait.NextFrame(Foldout.Lifetime);
            Foldout.Opacity = Math.Max(MinimumLogOpacity, Foldout.Opacity - Clock.UnscaledDelta * LogFadeSpeed);
        }
        isFading = false;
    }
}
