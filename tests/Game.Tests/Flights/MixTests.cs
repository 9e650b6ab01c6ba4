using Engine.Sound;

namespace Tests.Flights;

public sealed class MixTests(ITestOutputHelper output)
{
    [Fact]
    public void InAWholeFlightSpeechStandsOutAndNothingIsLeftPlaying()
    {
        using var game = new GameHost();
        var meter = MixMeter.Start();
        var player = new TestPlayer(game);

        player.Fly();
        player.Collect();
        game.Run(5);

        output.WriteLine(string.Join('\n', meter.Lines));
        var heard = meter.Lines.Where(line => line.Share > 0.5f).ToList();
        Assert.True(heard.Count > 15);
        Assert.All(heard, line => Assert.True(line.Margin > 4, $"{line}"));
        Assert.InRange(heard.Average(line => line.Margin), 11, 30);
        Assert.DoesNotContain(
            meter.Lines, line => line.WasCutOff && (line.Name.StartsWith("Pilot") || line.Name.StartsWith("Npc")));
        Assert.Equal(["MainMenuMusic"], Mixer.Playing.Select(source => source.Clip.Name));
    }
}
