/*
 * Measures how the game sounds, with a test player or a listening ear in place of a person. The
 * first test starts a meter and a log of the backdrops, flies and collects the pay, and only then
 * judges what the two have gathered. The second takes the level of the cabin hum in a band of
 * frequencies, plays one sound over it and compares the two levels.
 */
using Engine.Sound;
using Sunmerra.Core;

namespace Tests.Flights;

public sealed class MixTests(ITestOutputHelper output)
{
    const string Terminal = "AirportPublicAmbience", Cabin = "AirplaneInteriorAmbience", Music = "MainMenuMusic";

    [Fact]
    public void InAWholeFlightSpeechStandsOutAndNothingIsLeftPlaying()
    {
        using var game = new GameHost();
        var meter = MixMeter.Start();
        var backdrops = World.Local<BackdropLog>();
        // Unless MIX names a folder, the recorder stays null, nothing is written and the printed
        // peak is blank.
        var folder = Environment.GetEnvironmentVariable("MIX");
        var recorder = folder is null ? null : MixRecorder.Start();
        var player = new TestPlayer(game);

        player.Fly();
        player.Collect();
        game.Run(5);

        output.WriteLine(string.Join('\n', meter.Lines));
        PrintFigures(meter);
        // Whole-number division rounds the limit down: of 45 lines, 4 may be cut short.
        Assert.InRange(meter.Lines.Count(IsCutShort), 0, meter.Lines.Count / 10);
        Assert.InRange(meter.ShareOfTwoAtOnce, 0, 0.05f);
        Assert.InRange(meter.PlainNotes, 0, 10);
        Assert.Empty(meter.CallsAfterHangingUp);
        Assert.All([ESoundType.Push, ESoundType.CallChime, ESoundType.Cough], type => Assert.True(meter.CountOf(type) > 0));
        recorder?.Write(Path.GetFullPath(folder!));
        output.WriteLine($"Peak: {recorder?.Peak:0.00}");
        var heard = meter.Lines.Where(line => line.Share > 0.5f).ToList();
        Assert.True(heard.Count > 15);

        // An announcement never steps back, so a word said during one cannot stand out.
        var alone = heard.Where(line => !line.Rivals.Keys.Any(rival => rival.StartsWith("Pilot"))).ToList();
        // With fewer than 20 such lines the division gives 0, so none may have a margin below 3;
        // 45 lines allow 2.
        Assert.InRange(alone.Count(line => line.Margin < 3), 0, alone.Count / 20); // One may fall on a slamming door.
        Assert.All(alone, line => Assert.True(line.Margin > 0, $"{line}"));
        Assert.InRange(heard.Average(line => line.OverHum), 8, 14);
        Assert.DoesNotContain(
            meter.Lines, line => line.WasCutOff && (line.Name.StartsWith("Pilot") || line.Name.StartsWith("Npc")));
        Assert.Equal([Music], Mixer.Playing.Select(source => source.Clip.Name));
        // Two names in one entry mean that both played in the same step, as in a cross-fade. Their
        // order is that of the mixer's list.
        Assert.Equal(
            [Terminal, $"{Terminal} {Cabin}", Cabin, $"{Cabin} {Terminal}", Terminal, Music], backdrops.Heard);
    }

    /// <summary>What must be noticed over the hum of the cabin, in what small loudspeakers can play.</summary>
    [Theory]
    [InlineData(ESoundType.Turbulence, 0.5f, 300, 4000, 8)]
    [InlineData(ESoundType.SmokeAlarm, 1, 300, 4000, 10)]
    [InlineData(ESoundType.Footsteps, 2, 250, 1500, 5)]
    [InlineData(ESoundType.CartPush, 3, 2000, 6000, 6)]
    public void WarningsAndStepsStandOverTheHum(
        ESoundType type, float seconds, float lowestHertz, float highestHertz, float decibels)
    {
        using var game = GameHost.WithManagers();
        var ear = new Ear(game);
        SoundManager.Instance.StopMainMenuMusic();
        SoundManager.Instance.CrossFadeAmbience(ESoundType.AirplaneInteriorAmbience, 0);
        // The hum has to be heard before the sound starts, and in the same band, or the difference
        // would say nothing about the sound.
        var hum = Ear.Level(ear.Listen(4), lowestHertz, highestHertz);

        type.Play();
        var rise = Ear.Level(ear.Listen(seconds), lowestHertz, highestHertz) - hum;

        output.WriteLine($"{type}: {rise:0.0} dB over the hum");
        Assert.True(rise >= decibels, $"{type} raises the hum by {rise:0.0} dB only");
    }

    void PrintFigures(MixMeter meter)
    {
        var answers = meter.Lines.Where(line => line.Name.StartsWith("Npc/Greeting")).ToList();
        output.WriteLine($"Answers to a greeting: {answers.Count}, cut short: {answers.Count(IsCutShort)}");
        output.WriteLine(string.Join('\n', meter.Figures));
    }

    static bool IsCutShort(MixMeter.Line line) => line.Share < 0.5f;

    /// <summary>Notes every change of the music and ambiences that play, from the first on.</summary>
    sealed class BackdropLog : WorldSystem
    {
        public override Phase Phase => Phase.Sound;

        public List<string> Heard { get; } = [];

        public override void Step()
        {
            var names = Mixer.Playing.Select(source => source.Clip.Name);
            // Distinct keeps two sources with the same clip from looking like a change.
            var now = string.Join(' ', names.Where(name => name is Terminal or Cabin or Music).Distinct());
            // Silence before the first backdrop equals the empty default and is not noted. A later
            // silence adds an empty entry, which would fail the comparison with the expected list.
            if (now != (Heard.LastOrDefault() ?? ""))
                Heard.Add(now);
        }
    }
}
