using System.Diagnostics;
using Engine.Desktop.Sound;
using Engine.Hosting;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays a session in real time: listens, steps and draws.</summary>
public static class DesktopHost
{
    /// <summary>Pictures a second that are enough while the game stands still behind another window.</summary>
    const int RestingRate = 10;

    /// <param name="session">What is played.</param>
    /// <param name="window">Shows it.</param>
    /// <param name="speakers">Play it, where there are any; they fall silent at the end.</param>
    public static void Play(Session session, GameWindow window, SoundDevice? speakers)
    {
        using var keyboardAndMouse = new KeyboardAndMouse(session.Feed);
        Clipboard.Copied += Raylib.SetClipboardText;
        var (hadFocus, isStill) = (false, false);
        var frameTime = Stopwatch.StartNew();
        var pace = new FramePace(window.RefreshRate, session.World.FrameRate);
        Action beforeShowing = () => Wait(pace.LeftBeforeShowing(frameTime.Elapsed));
        while (!session.IsOver && !Raylib.WindowShouldClose())
        {
            Wait(pace.LeftAfterShowing(frameTime.Elapsed));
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

            // One more frame, so that whatever the pause has put on the screen is laid out.
            if (!session.World.IsPaused || !isStill) Step(session, seconds);
            isStill = session.World.IsPaused;
            pace = new FramePace(window.RefreshRate, isStill ? RestingRate : session.World.FrameRate);
            window.Draw(beforeShowing);
            keyboardAndMouse.Poll();
        }
        speakers?.Hold(true);
    }

    static void Step(Session session, float seconds)
    {
        session.World.ScreenSize = GameWindow.Size;
        session.Step(seconds);
        if (Input.WasPressed(Key.F11)) ToggleFullScreen();
    }

    /// <summary>The library would keep the window above all others, also when the player has left it.</summary>
    static void ToggleFullScreen()
    {
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    static void Wait(TimeSpan time)
    {
        if (time > default(TimeSpan)) Raylib.WaitTime(time.TotalSeconds);
    }
}
