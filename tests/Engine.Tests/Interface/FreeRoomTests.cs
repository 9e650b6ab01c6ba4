/*
 * Checks that FreeRoom moves a wanted area off a face, but accepts covering it when the way round
 * would be too long.
 */
using Engine.Interface;

namespace Tests.Interface;

public class FreeRoomTests
{
    static readonly Rect Wanted = new(new(600, 60), new(80, 80));

    /// <summary>
    /// The wanted area spans 60 to 140 in height and the face begins at 120, so they overlap unless
    /// it moves. The strip down to 100 forces a move in any case.
    /// </summary>
    [Theory]
    [InlineData(false, 100, false)]
    [InlineData(true, 100, false)]
    [InlineData(true, 900, true)]
    public void ASignKeepsOffAFaceUnlessThatIsTooFar(bool isPushed, float faceSize, bool coversFace)
    {
        using var host = new TestHost();
        var (room, face) = (new FreeRoom(), new Rect(new(640 - faceSize / 2, 120), new(faceSize)));
        if (isPushed) room.Take(new(Vector2.Zero, new(1280, 100)));
        room.Spare(face);

        var shift = room.ConsiderateShiftFor(Wanted, former: Vector2.Zero, Wanted.Size.X, out _)!.Value;

        Assert.Equal(coversFace, Wanted.Moved(shift.X, shift.Y).Overlaps(face));
        Assert.Equal(isPushed || !coversFace, shift != Vector2.Zero);
    }
}
