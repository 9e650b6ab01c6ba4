using Engine.Picture;

namespace Tests.Picture;

public class WindowRowTests
{
    const string Room = """
        {
          "Room": {
            "WindowRow": { "count": 3, "first": -1, "spacing": 2, "height": 1.5, "size": [1, 0.8], "wall": 4 },
            "children": {
              "Shut": { "position": [-4, 1.5, -3], "Blind": {} },
              "Half": { "position": [-4, 1.9, -5], "Blind": {} },
              "Opposite": { "position": [4, 1.5, -1], "Blind": {} }
            }
          }
        }
        """;

    [Fact]
    public void ARayIsFollowedBackToItsWindowAndABlindKeepsItOut()
    {
        using var host = new TestHost(("Room.scene.json", Room));
        host.Load("Room");
        host.Step();
        var (row, sun) = (World.First<WindowRow>()!, Vector3.Normalize(new(-2, 1, 2)));

        var inside = new Vector3(-4, 1.4f, -3) - sun * 2.5f;
        var entry = Vector3.Transform(inside, row.ViewFrom(sun));

        Assert.True(Vector3.Distance(new(1, 0.3f, 2.5f), entry) < 0.001f, $"{entry}");
        float[] openings = [.. row.OpeningsTowards(sun)[..5].ToArray().Select(open => MathF.Round(open, 3))];
        Assert.Equal([-1, 0.8f, -1, 0.4f, -1], openings);
    }
}
