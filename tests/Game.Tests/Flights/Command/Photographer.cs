using Engine.Desktop;
using Engine.Hosting;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Tests.Flights;

/// <summary>Draws the moments of a flight that were asked for, while it is flown.</summary>
sealed class Photographer(GameWindow window, FlyRequest asked, string folder)
{
    /// <summary>Seconds for a new row to slide in and for the player to turn round.</summary>
    const float Settling = 0.7f;

    /// <summary>Seconds between the pictures of a deed, and seconds for which it is followed.</summary>
    const float DeedStep = 0.05f, DeedSeconds = 1.2f;

    readonly string path = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), "../artifacts/fly", folder));
    readonly HashSet<string> deeds = [];
    string task = "", offer = "", deed = "";
    bool isAtWork;
    float nextAt = float.MaxValue, deedAt, deedEndsAt;
    int taken;

    public void Follow(TestPlayer player)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        player.Desk.Pictured += Take;
        player.Game.NextFrameSeconds = () =>
        {
            WatchTheRows();
            if (asked.Deeds) WatchTheDeeds();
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

    /// <summary>The first deed on each kind of thing, with each kind of thing in hand, gets a row of pictures.</summary>
    void WatchTheDeeds()
    {
        bool wasAtWork = isAtWork;
        isAtWork = Input.IsDown(GameKeys.Take) || Input.IsDown(GameKeys.Give);
        if (isAtWork && !wasAtWork && offer != "" && IsWanted(task) && deeds.Add(offer))
            (deed, deedAt, deedEndsAt) = (offer, Clock.UnscaledTime, Clock.UnscaledTime + DeedSeconds);
        var hands = Interactor.InstanceIfExists;
        offer = hands?.Current is { } target ? $"{hands.GetHeldObject()?.GetType().Name} {target.GetType().Name}" : "";
        if (Clock.UnscaledTime < deedAt || Clock.UnscaledTime > deedEndsAt) return;
        deedAt += DeedStep;
        Take(deed);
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
