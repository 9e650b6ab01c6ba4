/*
 * Checks how a flow of six slots, S0 to S5, is varied by its reorder and placement windows. Plan
 * saves an index, runs the flow and returns the order in which its tasks started. The index picks
 * one profile or one bundle from each window, wrapping round at the end of the list. Other tests
 * cover the validator's messages and the generated profiles, using the same small builders for
 * flows and windows.
 */
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Sunmerra.Flow.TaskFlowSO;
using static Tests.FlowRig;

namespace Tests.Tasks;

public sealed class FlowVariantTests : IDisposable
{
    readonly FlowRig rig = new();

    public void Dispose() => rig.Dispose();

    /// <summary>
    /// Index 7 with three profiles gives 7 mod 3 = 1, so S4 S1 S3 is used. Those keys fill the
    /// places of S1, S3 and S4 in turn, while S0, S2 and S5 stay where they are.
    /// </summary>
    [Theory]
    [InlineData(0, "S0 S1 S2 S3 S4 S5")]
    [InlineData(7, "S0 S4 S2 S1 S3 S5")]
    [InlineData(2, "S0 S3 S2 S4 S1 S5")]
    public void FlightsTakeTheOrdersOfAWindowInTurn(int savedIndex, string expected) =>
        Assert.Equal(
            expected, Plan(Six(reorder: [Reorder("S1 S3 S4", "S1 S3 S4", "S4 S1 S3", "S3 S4 S1")]), savedIndex));

    /// <summary>
    /// Index 5 with two bundles gives 1, so S4 stays and S1 and S2 are both dropped. A bundle is
    /// kept or left out as a whole.
    /// </summary>
    [Theory]
    [InlineData(0, "S0 S1 S2 S3 S5")]
    [InlineData(5, "S0 S3 S4 S5")]
    public void OnlyOneCandidateOfAPlacementWindowRuns(int savedIndex, string expected) =>
        Assert.Equal(expected, Plan(Six(placement: [Place("S1 S2", "S4")]), savedIndex));

    [Fact]
    public void AFaultyWindowChangesNothingAndAnEmptySlotShiftsNothing()
    {
        var faulty = Six([Reorder("S1 S3 S4", "S4 S1 X")], [Place("S0", "S2 X")]);
        Assert.Equal("S0 S1 S2 S3 S4 S5", Plan(faulty, 0));

        // The empty slot is reported and passed over. S1 and S3 still change places, because
        // windows go by slot key and not by how many tasks came before.
        var gapped = Six([Reorder("S1 S3", "S3 S1")]);
        gapped.FlowEntries[0] = null;
        Assert.Equal("S3 S2 S1 S4 S5", Plan(gapped, 0));
        rig.Game.ExpectError("empty task slot at index 0");
    }

    [Fact]
    public void TheValidatorNamesTheFirstFault()
    {
        // The last slot gets a key of its own but the task of the first, so the keys are distinct
        // and only the task is repeated.
        var twice = Six([Reorder("S0 Again", "Again S0")]);
        twice.FlowEntries[5] = new() { Task = twice.Tasks[0], SlotKey = "Again" };
        (TaskFlowSO Flow, string Message)[] cases =
        [
            (Six([Reorder("S1 S2", "S2 S1")], [Place("S3", "S4")]), ""),
            (Six(), "No reorder or placement windows configured."),
            (Six([Reorder("S1 S1")]), "Reorder window 'r' has duplicate movableSlotKey 'S1'."),
            (Six([Reorder("S1 X")]), "Reorder window 'r' references unknown slotKey 'X'."),
            (Six([Reorder("S1 S2")]), "Reorder window 'r' has no profiles."),
            (Six([Reorder("S1", "S1"), Reorder("S1", "S1")]), "slotKey 'S1' is used by multiple reorder windows."),
            (twice, "Reorder window 'r' contains duplicate task 'S0' across movableSlotKeys."),
            (Six([Reorder("S1 S2", "S1 S1")]),
                "Reorder window 'r' profile [0]: "
                + "orderedSlotKeys does not contain the same slotKey set as movableSlotKeys."),
            (Six(placement: [Place("S1")]), "Placement window 'p' needs at least 2 candidates."),
            (Six(placement: [Place("S1 S2", "S2")]), "Placement window 'p' has duplicate slotKey 'S2' across bundles."),
            (Six(placement: [Place("S1", "S2"), Place("S2", "S3")]),
                "slotKey 'S2' is used by placement windows 'p' and 'p'."),
            (Six([Reorder("S1", "S1")], [Place("S1", "S2")]),
                "slotKey 'S1' is used by both a reorder window and a placement window."),
        ];

        // Some flows have more than one fault, such as S1 S1, which also has no profiles, so the
        // order of the checks shows in the message. The result must be true exactly when the
        // message is empty.
        foreach (var (flow, expected) in cases)
        {
            Assert.Equal(expected == "", TaskFlowOrderProfileValidator.TryValidateFlow(flow, out var message));
            Assert.Equal(expected, message);
        }
    }

    [Fact]
    public void GeneratedProfilesRepeatOnlyWhenEveryOrderIsUsedAndSurvivePruning()
    {
        var flow = Six([Reorder("S1 S2"), Reorder("S3 S4 S5")]);
        flow.GenerateReorderProfiles();
        string[] Orders(int window) =>
            [.. flow.ReorderWindows[window]!.Profiles.Select(profile => string.Join(' ', profile!.OrderedSlotKeys))];

        // Each window gets four profiles. Two slots have just two orders, so these come round
        // again in the same sequence; three slots have six, so four different ones are found.
        Assert.Equal(Orders(0)[..2], Orders(0)[2..]);
        Assert.Equal([2, 4], [Orders(0).Distinct().Count(), Orders(1).Distinct().Count()]);

        // This drops S5, which the second window and its profiles still name. Pruning must take it
        // out of both, or the validator would find the key unknown.
        flow.FlowEntries = flow.FlowEntries[..5];
        flow.PruneVariantWindowsMissingSlotKeys();
        Assert.True(TaskFlowOrderProfileValidator.TryValidateFlow(flow, out var message), message);
    }

    /// <summary>What the runner starts, and in which order, for a player who has finished so many flights.</summary>
    string Plan(TaskFlowSO flow, int savedIndex)
    {
        SaveGameBridge.Data!.TaskFlowOrderVariantIndex = savedIndex;
        // With room for six at once, each task that is kept starts without waiting for another to
        // finish.
        rig.Runner.MaxConcurrentTasks = 6;
        // A test may call this twice on the same rig, and the starts of the first run must not
        // show in the second.
        rig.Started.Clear();
        rig.Run(flow);
        return string.Join(' ', rig.Started);
    }

    static TaskFlowSO Six(ReorderWindow[]? reorder = null, PlacementWindow[]? placement = null) => new()
    {
        FlowEntries = [.. Slots([.. Enumerable.Range(0, 6).Select(number => Chore($"S{number}"))])],
        ReorderWindows = reorder ?? [],
        PlacementWindows = placement ?? [],
    };

    /// <summary>
    /// Keys are separated by spaces, and each further string is one profile. Without any the window
    /// has no profiles, which the validator rejects.
    /// </summary>
    static ReorderWindow Reorder(string movable, params string[] orders) => new()
    {
        Id = "r",
        MovableSlotKeys = movable.Split(' '),
        Profiles = [.. orders.Select(order => new OrderProfile { OrderedSlotKeys = order.Split(' ') })],
    };

    /// <summary>
    /// Each string is one bundle of slot keys. The windows share the id 'p', which is why a clash
    /// between two of them names it twice.
    /// </summary>
    static PlacementWindow Place(params string[] bundles) => new()
    {
        Id = "p",
        CandidateBundles = [.. bundles.Select(keys => new PlacementCandidateBundle { SlotKeys = keys.Split(' ') })],
    };
}
