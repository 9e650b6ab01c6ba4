using Sunmerra.Core;

namespace Tests.Core;

public class ExtensionsTests
{
    [Fact]
    public void PicksCopeWithWhatIsEmptyFullOrExcluded()
    {
        using var host = new TestHost();
        HashSet<string> set = ["only"];
        string?[] slots = ["taken", null];

        Assert.Null(Array.Empty<string>().GetRandomElement());
        Assert.Equal(("only", null), (set.SelectAndRemove(), set.SelectAndRemove()));
        Assert.Equal((true, false), (slots.AddToArrayNonAlloc("new"), slots.AddToArrayNonAlloc("late")));
        Assert.Equal(
            [TaskOutcome.Completed, TaskOutcome.Skipped],
            Enumerable.Range(0, 30).Select(_ => TaskOutcome.Failed.GetRandomValueExcept()).Distinct().Order());
    }
}
