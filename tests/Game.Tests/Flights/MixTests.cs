using Engine.Sound;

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
        var player = new TestPlayer(game);

        player.Fly();
        player.Collect();
        game.Run(5);

        output.WriteLine(string.Join('\n', meter.Lines));
        var heard = meter.Lines.Where(line => line.Share > 0.5f).ToList();
        Assert.True(heard.Count > 15);

        // An announcement never steps back, so a word said during one cannot stand out.
        var alone = heard.Where(line => !line.Rivals.Keys.Any(rival => rival.StartsWith("Pilot")));
        Assert.All(alone, line => Assert.True(line.Margin > 3, $"{line}"));
        Assert.InRange(heard.Average(line => line.Margin), 11, 30);
        Assert.DoesNotContain(
            meter.Lines, line => line.WasCutOff && (line.Name.StartsWith("Pilot") || line.Name.StartsWith("Npc")));
        Assert.Equal([Music], Mixer.Playing.Select(source => source.Clip.Name));
        Assert.Equal(
            [Terminal, $"{Terminal} {Cabin}", Cabin, $"{Cabin} {Terminal}", Terminal, Music], backdrops.Heard);
    }

    /// <summary>Notes every change of the music and ambiences that play, from the first on.</summary>
    sealed class BackdropLog : WorldSystem
    {
        public override Phase Phase => Phase.Sound;

        public List<string> Heard { get; } = [];

        public override void Step()
        {
            var names = Mixer.Playing.Select(source => source.Clip.Name);
            var now = string.Join(' ', names.Where(name => name is Terminal or Cabin or Music).Distinct());
            if (now != (Heard.LastOrDefault() ?? ""))
                Heard.Add(now);
        }
    }
}
