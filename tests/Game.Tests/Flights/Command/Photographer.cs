using Engine.Desktop;
using Engine.Hosting;
using Engine.Picture;

namespace Tests.Flights;

/// <summary>Draws the moments of a flight that were asked for, while it is flown.</summary>
sealed class Photographer(GameWindow window, FlyRequest asked, string folder)
{
    /// <summary>Seconds for a new row to slide in and for the player to turn round.</summary>
    const float Settling = 0.7f;

    readonly string path = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), "../artifacts/fly", folder));
    string task = "";
    float nextAt = float.MaxValue;
    int taken;

    public void Follow(TestPlayer player)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        player.Desk.Pictured += Take;
        player.Game.NextFrameSeconds = () =>
        {
            WatchTheRows();
            return HeadlessHost.FrameSeconds;
        };
    }

    void WatchTheRows()
    {
        if (TestPlayer.Task is var now && now != task)
            (task, nextAt) = (now, now == "" ? float.MaxValue : Clock.UnscaledTime + Settling);
        if (Clock.UnscaledTime < nextAt) return;
        nextAt += asked.Every ?? float.MaxValue;
        Take(task);
    }

    void Take(string moment)
    {
        if (moment != "stuck" && !IsWanted(moment) && !IsWanted(task)) return;
        var file = Path.Combine(path, $"{++taken:000}-{Desk.FileName(moment)}.png");
        window.TakePicture(file);
        Console.WriteLine($"{"",15}{Path.GetRelativePath(Environment.CurrentDirectory, file)}");
        if (asked.MeasuresWork) MeasureWork();
    }

    void MeasureWork()
    {
        foreach (var quality in Enum.GetValues<Quality>())
        {
            QualityControl.Instance.Forced = quality;
            Console.WriteLine($"{"",15}{quality}: {window.MeasureWork().TotalMilliseconds:0.0} ms");
        }
        QualityControl.Instance.Forced = asked.Quality;
    }

    bool IsWanted(string name) =>
        asked.Pictures.Any(word => word == "all" || name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
