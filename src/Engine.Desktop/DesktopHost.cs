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
        var keyboardAndMouse = new KeyboardAndMouse(session.Feed);
        using var speakers = SoundDevice.Open();
        var frameTime = Stopwatch.StartNew();
        while (!session.IsOver && !Raylib.WindowShouldClose())
        {
            WaitOutFrame(frameTime, session.World.FrameRate);
            var seconds = (float)frameTime.Elapsed.TotalSeconds;
            frameTime.Restart();

            if (Raylib.IsKeyPressed(KeyboardKey.F11)) Raylib.ToggleBorderlessWindowed();
            session.World.SetWindowState(Raylib.IsWindowFocused(), Raylib.IsWindowMinimized());
            speakers?.Hold(session.World.IsPaused);
            if (session.World.IsPaused)
            {
                Raylib.PollInputEvents();
                continue;
            }
            session.World.ScreenSize = GameWindow.Size;
            keyboardAndMouse.Poll();
            session.Step(seconds);
            window.Draw();
        }
    }

    /// <summary>Stops a little short, so that a screen of 60 Hz sets the pace itself and no frame misses it.</summary>
    static void WaitOutFrame(Stopwatch frameTime, int frameRate)
    {
        var left = TimeSpan.FromSeconds(1.0 / frameRate) - frameTime.Elapsed;
        if (left.TotalMilliseconds > 1) Raylib.WaitTime(left.TotalSeconds);
    }
}
