using Engine.Desktop;
using Sunmerra;
using Tests.Flights;

namespace Tests.Career;

/// <summary>Where there is a screen, draws each thing of a career shortly after it is first met.</summary>
sealed class CareerAlbum(string folder) : IDisposable
{
    /// <summary>Seconds for a panel to open or a row to slide in.</summary>
    const float Settling = 0.5f;

    readonly HashSet<string> taken = [];
    readonly Queue<(string Moment, float At)> due = [];
    GameWindow? window;

    /// <summary>Draws this very frame, unless there is a picture of that name.</summary>
    public void Take(string moment)
    {
        if (!Evening.HasScreen || moment == "" || !taken.Add(moment)) return;
        window ??= new GameWindow(GameSetup.Title, isPlayed: false);
        window.TakePicture(Path.Combine(folder, $"{taken.Count:000}-{Desk.FileName(moment)}.png"));
    }

    public void TakeShortly(string moment) => due.Enqueue((moment, Clock.UnscaledTime + Settling));

    /// <summary>Call before every frame.</summary>
    public void Look()
    {
        while (due.TryPeek(out var next) && next.At <= Clock.UnscaledTime) Take(due.Dequeue().Moment);
    }

    /// <summary>Closes the window after an evening's world has ended. The next evening opens another.</summary>
    public void Dispose()
    {
        due.Clear();
        window?.Dispose();
        window = null;
    }
}
