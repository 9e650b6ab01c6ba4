/*
 * Seats guests with open belts, puts each of them into one pose, and measures how far the joints
 * of both hands are from the two buckles. The gesture on the upper body is started before the belt
 * is opened and the pose is played, so the arms are tested after an interrupted chat.
 */
using Engine.Figures;
using Sunmerra.Cabin;

namespace Tests.Passengers;

/// <summary>Belts that were left open, on the laps of men, women and children.</summary>
public sealed class OpenBeltTests
{
    /// <summary>Metres from a joint of a hand to the middle of a buckle.</summary>
    const float Clear = 0.08f;

    [Theory]
    [InlineData("Idle0_Transition")]
    [InlineData("Idle1_Transition")]
    [InlineData("Idle2_Transition")]
    [InlineData("Think")]
    [InlineData("Drum")]
    [InlineData("Sleep")]
    public void LieWhereNoHandIs(string pose)
    {
        using var flight = Flight.Seated(24);
        var guests = flight.Passengers;
        // Makes sure that a small body is among the guests; otherwise the test could pass without
        // a child.
        Assert.Contains(guests, guest => guest.Object.Require<Figure>().Size < 0.8f);
        foreach (var guest in guests)
        {
            guest.Anim.PlayUpper("Chat");
            guest.SeatBelt!.Require<SeatBeltBehavior>().Activate();
            guest.Anim.Play(pose);
        }
        flight.Game.Run(1.5f);

        foreach (var guest in guests)
        {
            var figure = guest.Object.Require<Figure>();
            // The places of the joints are read after this call, so that they belong to the pose
            // reached by now.
            figure.TakePose();
            var belt = guest.SeatBelt!.Parent!.FindDeep("belt_loose")!;
            Assert.True(belt.IsActive);
            foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            {
                // The two buckles mirror each other in the belt's own space, so only X changes its
                // sign.
                var end = belt.ToWorld(new Vector3(side * 0.087f, 0.018f, 0.055f));
                foreach (var joint in (ReadOnlySpan<Bone>)[Bone.HandL, Bone.HandR, Bone.TipsL, Bone.TipsR])
                {
                    float metres = Vector3.Distance(figure.PlaceOf(joint), end);
                    // The distance shrinks with the body: at a size of 0.75 a joint must stay more
                    // than 0.06 m away.
                    Assert.True(metres > Clear * figure.Size, $"{figure.Body.Name}: {joint} {metres:0.000} m");
                }
            }
        }
    }
}
