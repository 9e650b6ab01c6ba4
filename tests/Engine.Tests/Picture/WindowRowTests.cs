/*
 * Checks the geometry of a row of three windows on the walls at x -4 and 4, centred at z -1, -3
 * and -5. One scene serves both tests: the first follows sunlight back to a window and its blind,
 * the second asks how far the horizon shifts for a given eye.
 */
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

        // Going 2.5 inwards from the middle window ends at z -4.67, abreast of the last one, yet
        // the ray must still lead to number 1, whose centre reads 1.5.
        var inside = new Vector3(-4, 1.5f + WindowRow.Lift, -3) - sun * 2.5f;
        var (number, height) = row.RayFrom(sun);

        Assert.Equal(1.5f, Vector4.Dot(number, new(inside, 1)), 0.001f);
        Assert.Equal(0, Vector3.Dot(height, new(inside.X, inside.Y, 1)), 0.001f);
        float[] openings = [.. row.OpeningsTowards(sun)[..3].ToArray().Select(open => MathF.Round(open, 3))];
        // Openings run from -1, shut, to 1 at the top edge, so the raised blind gives 0 and a bare
        // window exceeds 1. The blind opposite must not count. Shares of 1, 0 and 0.5 average 0.5.
        Assert.Equal([1.2f, -1, 0], openings);
        Assert.Equal(0.5f, row.ShareOpen(openings), 0.001f);
    }

    [Fact]
    public void WhoLooksDownAtTheWindowsSeesTheHorizonHigherUntilTheyLeaveTheRow()
    {
        using var host = new TestHost(("Room.scene.json", Room));
        host.Load("Room");
        host.Step();
        var row = World.First<WindowRow>()!;

        Assert.Equal(0.45f, row.LiftOfHorizon(new(0, 2.5f, -3)), 0.001f);
        Assert.Equal(0, row.LiftOfHorizon(new(0, 0.5f, -3)), 0.001f);
        Assert.Equal(0, row.LiftOfHorizon(new(0, 2.5f, 0.5f)), 0.001f);
    }
}
