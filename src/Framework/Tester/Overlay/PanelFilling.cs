/*
 * Runs one panel's FillContent under a stopwatch and keeps an exception from reaching the caller
 * by writing it into that panel's own factory and the log.
 */
using System.Diagnostics;

namespace Tervani.Tester;

/// <summary>Has a panel build its content. A slow one is named in the log, and one that fails harms no other.</summary>
static class PanelFilling
{
    const string PreLog = "[TesterGUI:FillContent]";
    const int NoticeableMs = 5, SlowMs = 750;

    public static void Fill(ITesterGUIFoldout panel, IElementFactory factory)
    {
        var watch = Stopwatch.StartNew();
        try
        {
            panel.FillContent(factory);
        }
        catch (Exception failure)
        {
            // What the panel added before it threw is not removed, so these lines follow a partly
            // built content.
            factory.AddLabel("Exception when filling content:");
            var message = factory.AddLabel(failure.Message).WithClass("exception");
            (message.Color, message.Plain) = (UIStyles.ExceptionColor, true);
            factory.AddCopiableValue("Stack Trace", failure.StackTrace).WithClass(UIStyles.SmallText);
            Log.Info($"{PreLog} Exception while getting foldout content for {panel}: {failure}");
            return;
        }

        // Only a fill that succeeded gets here. Both limits are exclusive: 5 ms logs nothing, 6 to
        // 750 ms the plain line, 751 ms the warning.
        long taken = watch.ElapsedMilliseconds;
        if (taken > SlowMs)
            Engine.Log.Info($"{PreLog} Warning : Foldout '{panel.Name}' took {taken}ms to populate");
        else if (taken > NoticeableMs)
            Log.Info($"{PreLog} Foldout '{panel.Name}' took {taken}ms to populate");
    }
}
