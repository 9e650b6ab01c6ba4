/*
 * Checks that TitleCase.Of capitalises a heading but keeps little words such as "the" and "from"
 * small unless they come first, and leaves punctuation and double spaces alone.
 */
using Engine.Interface;

namespace Tests.Interface;

public class TitleCaseTests
{
    [Theory]
    [InlineData("Pick up the supplies", "Pick Up the Supplies")]
    [InlineData("Belts on, please", "Belts On, Please")]
    [InlineData("a call from the cockpit", "A Call from the Cockpit")]
    [InlineData("Let the light in", "Let the Light In")]
    [InlineData("That's not  your seat", "That's Not  Your Seat")]
    [InlineData("", "")]
    public void EveryWordButTheLittleOnesInsideGetsACapital(string heading, string written) =>
        Assert.Equal(written, TitleCase.Of(heading));
}
