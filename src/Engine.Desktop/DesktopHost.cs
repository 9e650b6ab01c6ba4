using System.Diagnostics;
using Engine.Desktop.Sound;
using Engine.Hosting;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays a session in real time: listens, steps and draws, sixty times a second at most.</summary>
public static class DesktopHost
{
    public static void Play(Session session, GameWindow window)
    {
        using var keyboardAndMouse = new KeyboardAndMouse(session.Feed);
        using var speakers = SoundDevice.Open();
        Clipboard.Copied += Raylib.SetClipboardText;
        var hadFocus = false;
        var frameTime = Stopwatch.StartNew();
        while (!session.IsOver && !Raylib.WindowShouldClose())
        {
            WaitOutFrame(frameTime, session.World.FrameRate);
            var seconds = (float)frameTime.Elapsed.TotalSeconds;
            frameTime.Restart();

            // The library gathers input when a frame ends. What came during the wait must not be a frame late.
            Raylib.PollInputEvents();
            if (Raylib.WindowShouldClose()) break;

            // Without a window manager the focus may never come, and that must not stop the game.
            bool hasFocus = Raylib.IsWindowFocused();
            hadFocus |= hasFocus;
            session.World.SetWindowState(hasFocus, isPaused: Raylib.IsWindowMinimized() || hadFocus && !hasFocus);
            speakers?.Hold(session.World.IsPaused);

            // Also while put away: that is when the keys that were held come up.
            keyboardAndMouse.Poll();
            if (Raylib.IsWindowMinimized()) continue;
            if (!session.World.IsPaused) Step(session, seconds);
            window.Draw();
            keyboardAndMouse.Poll();
        }
    }

    static void Step(Session session, float seconds)
    {
        session.World.ScreenSize = GameWindow.Size;
        session.Step(seconds);
        if (Input.WasPressed(Key.F11)) Raylib.ToggleBorderlessWindowed();
    }

    /// <summary>A last millisecond is not waited for: there a screen of 60 Hz sets the pace itself.</summary>
    static void WaitOutFrame(Stopwatch frameTime, int frameRate)
    {
        var left = TimeSpan.FromSeconds(1.0 / frameRate) - frameTime.Elapsed;
        if (left.TotalMilliseconds > 1) Raylib.WaitTime(left.TotalSeconds);
    }
}
