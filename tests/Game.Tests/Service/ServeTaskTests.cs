/*
 * Runs a serve task with two pairs, once with an unknown second area name, and checks that it ends
 * within 0.1 seconds and leaves neither guests nor napkin areas active.
 */
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Tests.Service;

public class ServeTaskTests
{
    [Theory]
    [InlineData("ServingReleaseArea", null)]
    [InlineData("Nowhere", "Could not find serve area type: Nowhere")]
    public void AServiceThatCannotBeginEndsAtOnceAndLeavesNothingSwitchedOn(string secondArea, string? error)
    {
        using var game = GameHost.WithManagers();
        // The first pair is the same in both cases, so a second name that fails would also reveal
        // anything left on for the first.
        var task = new ServeTask
        {
            ServeReleasePairs =
            [
                new() { ServedObjectTypeName = "NapkinBoxObject", ServeToAreaTypeName = "NapkinServeArea" },
                new() { ServedObjectTypeName = "WaterBoxObject", ServeToAreaTypeName = secondArea },
            ],
        };

        game.Await(task.RunAsync(TaskRunner.Instance, TaskRunner.Instance.Lifetime), seconds: 0.1f);

        Assert.DoesNotContain(
            [typeof(NPCInteractable), typeof(NapkinServeArea)], TaskManager.Instance.IsObjectTypeActive);
        if (error is not null) game.ExpectError(error);
    }
}
