/*
 * Reads the shipped level assets and checks that their parts agree, without playing a flight. The
 * flows come from the Levels database, with the separate CharacterRoom flow added for the
 * validator. xUnit makes a new instance per test, so each has its own TestHost, disposed
 * afterwards.
 */
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Tasks;

public sealed class ShippedFlowTests : IDisposable
{
    readonly TestHost host = new();

    static List<LevelSO> Levels => Content.Asset<LevelDatabaseSO>("Levels").Levels;

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheValidatorFindsNoFaultInAnyFlow()
    {
        var flows = Levels.Select(level => level.TaskFlow).Append(Content.Asset<TaskFlowSO>("CharacterRoom")).ToList();
        // Guards the check below against passing on flows that configure nothing: each feature
        // must occur in at least one.
        Assert.Contains(flows, flow => flow.HasReorderProfiles);
        Assert.Contains(flows, flow => flow.HasPlacementWindows);
        Assert.All(flows, flow =>
        {
            // The return value is ignored because fault carries the verdict: empty for a flow with
            // variants, the fixed message for one without.
            TaskFlowOrderProfileValidator.TryValidateFlow(flow, out var fault);
            Assert.Equal(flow.HasFlowVariants ? "" : "No reorder or placement windows configured.", fault);
        });
    }

    [Fact]
    public void EveryFlightHasABarThatFillsAndPassengersForItsTasks() => Assert.All(Levels, level =>
    {
        var (flow, config) = (level.TaskFlow, level.PassengerConfig);

        var steps = TaskManager.FlattenRunnableTasks(flow.Tasks);
        Assert.NotNull(FlightProgress.Between(Task("SectionBoarding"), Task("SectionArrival"), steps));
        Assert.DoesNotContain(flow.Tasks, task => task!.IsOptional);
        Assert.Equal(flow.RequiresPhoneWarn, config.PhoneCount > 0);
        Assert.Equal(flow.RequiresWrongSeat, config.WrongSeatCount > 0);
        // At least one passenger must stay without an order: with 24 aboard, 1 to 23 slots pass.
        Assert.InRange(config.TotalOrderSlots, 1, level.PassengerCount - 1);
    });

    [Fact]
    public void EveryKindOfTaskIsInSomeFlight()
    {
        // Unfold makes tasks nested in groups count too. Kinds declared in this test assembly are
        // dropped, or they would show up as never flown.
        var flown = Levels.SelectMany(level => TaskGroupSO.Unfold(level.TaskFlow.Tasks)).Select(task => task.GetType());
        var kinds = World.Current.Types.Implementing<BaseTaskSo>().Where(kind => kind.Assembly != GetType().Assembly);

        // No flow lists the cleaning: a lost sickness puts it into the flight.
        Assert.Equal([typeof(VomitSpillCleaningTask)], kinds.Except(flown));
    }

    static BaseTaskSo Task(string name) => Content.Asset<BaseTaskSo>(name);
}
