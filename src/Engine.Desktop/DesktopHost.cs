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

    public static void Play(Session session, GameWindow window)
    {
        using var keyboardAndMouse = new KeyboardAndMouse(session.Feed);
        using var speakers = SoundDevice.Open();
        Clipboard.Copied += Raylib.SetClipboardText;
        var hadFocus = false;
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
            if (!session.World.IsPaused) Step(session, seconds);
            var wanted = session.World.IsPaused ? RestingRate : session.World.FrameRate;
            pace = new FramePace(window.RefreshRate, wanted);
            window.Draw(beforeShowing);
            keyboardAndMouse.Poll();
        }
    }

    static void Step(Session session, float seconds)
    {
        session.World.ScreenSize = GameWindow.Size;
        session.Step(seconds);
        if (Input.WasPressed(Key.F11)) Raylib.ToggleBorderlessWindowed();
    }

    static void Wait(TimeSpan time)
    {
        if (time > default(TimeSpan)) Raylib.WaitTime(time.TotalSeconds);
    }
}
