/*
 * Checks which tasks a flow lets through and which reason it reports for those it holds back. Each
 * test fills a FlowRig with chores or a small JSON flow, runs it without finishing anything, and
 * compares the names in Started and the skip reasons in Ended. Between them the cases cover the
 * flight number, missing content or skill, empty groups and a special round with nothing to hand
 * out.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Tests.FlowRig;

namespace Tests.Tasks;

public sealed class SkipGateTests
{
    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "Blankets Cards")]
    [InlineData(3, "Blankets Cards Fire Bags")]
    [InlineData(4, "Blankets Cards Fire Bags Vacuum the aisle")]
    public void ContentComesInFlightByFlight(int flight, string expected)
    {
        // The gate asset gives only its type, so no threshold is set here and the class's own
        // defaults decide.
        using var rig = new FlowRig(GameHost.WithManagers(
            ("flows/gates.assets.json", """{ "FlightContentGateConfig": { "type": "FlightContentGateConfigSo" } }""")));
        DataManager.Instance.SetSceneLevel(flight);
        var requests = Content.Asset<ContentCategorySo>("SuppliesSpecialRequests");
        var bags = Content.Asset<ContentSubCategorySo>("SupplyVomitBags");
        // Owning the bags rules out a ContentNotPurchased skip, which leaves the flight number as
        // the one thing that can hold that chore back.
        ContentManager.Instance.ForceGrant(bags);
        // Above the five tasks, so whatever passes its gate starts at once without another having
        // to finish.
        rig.Runner.MaxConcurrentTasks = 9;

        rig.Run(
            new Chore { TaskName = "Blankets", RequiredContentCategory = requests },
            new Chore { TaskName = "Cards", Name = "ScratchCardRound" },
            new GalleyFire { TaskName = "Fire" },
            new Chore { TaskName = "Bags", RequiredContentSubCategory = bags },
            new Chore { TaskName = "Vacuum the aisle" });

        Assert.Equal(expected, string.Join(' ', rig.Started));
        // Started chores are left running, so what has ended was skipped: on flight 3 that is the
        // vacuuming, on flight 1 all five, and on flight 4 the list is empty.
        Assert.All(rig.Ended, end => Assert.Equal(TaskSkipReason.EarlyPlaythrough, end.SkipReason));
    }

    [Fact]
    public void EachGateGivesItsReasonAndKeepsTheTaskFromPreparingTheScene()
    {
        using var rig = new FlowRig();
        var steak = Content.Asset<ContentSubCategorySo>("SupplyGourmetSteak");
        // The last entry shows that a value without its switch is ignored: MinimumLevel 5 needs
        // OverrideLevelGate and Probability 0 needs UseProbability, so the chore passes.
        Chore[] chores =
        [
            new() { TaskName = "Level", OverrideLevelGate = true, MinimumLevel = 2 },
            new() { TaskName = "Nobody", HasNobody = true },
            new() { TaskName = "Skill", RequiredSkillItem = Content.Asset<SkillSo>("WarmTowels") },
            new() { TaskName = "Supply", RequiredContentSubCategory = steak },
            new() { TaskName = "Lenient", RequiredContentSubCategory = steak, AllowWhenRequirementsMissing = true },
            new() { TaskName = "Reached", OverrideLevelGate = true, MinimumLevel = 1 },
            new() { TaskName = "Runs", MinimumLevel = 5, Probability = 0 },
        ];
        // A group is reported under its own name: with no inner tasks as EmptyInnerTasks, and with
        // only gated ones by their reason.
        var flow = Flow([
            new TaskGroupSO { TaskName = "Empty" },
            new TaskGroupSO { TaskName = "Idle", InnerTasks = [new Chore { HasNobody = true }] },
            .. chores]);
        // Here the level limit sits on the flow entry and not on the chore, and still skips it.
        // Being first in the flow, it is also the first report.
        flow.FlowEntries = [new() { Task = Chore("Slot"), MinimumLevel = 2 }, .. flow.FlowEntries];
        rig.Run(flow);

        Assert.Equal(
            [
                "Slot MinimumLevel", "Empty EmptyInnerTasks", "Idle PassengerConfigDisabled", "Level MinimumLevel",
                "Nobody PassengerConfigDisabled", "Skill SkillRequirement", "Supply ContentNotPurchased",
            ],
            rig.Ended.Select(end => $"{end.TaskName} {end.SkipReason}"));
        // Lenient lacks the same steak as Supply but is let in, and the runner has to know that it
        // is active without its requirement.
        Assert.True(rig.Runner.HasAnyRequirementsMissingActiveTask());
        // No chore has been finished yet, but the ones further down are prepared already. A gated
        // chore must be left out, or it would change the scene for a task that never comes.
        Assert.Equal(
            ["Lenient", "Reached", "Runs"],
            chores.Where(chore => chore.WasPrepared).Select(chore => chore.TaskName));
    }

    [Theory]
    [InlineData(false, "Chore BOARDING Later")]
    [InlineData(true, "Special Take Park Chore BOARDING Later")]
    public void TheSpecialRoundLosesItsHeaderAndTrolleyWhenThereIsNothingToHandOut(bool hasNuts, string expected)
    {
        // The round reaches from the Special Request header to the next section. Later also
        // targets the trolley but stands after BOARDING, so it must stay even when the round is
        // dropped.
        using var rig = new FlowRig(GameHost.WithManagers(("round.assets.json", """
            { "Round": { "type": "TaskFlowSO", "tasks": [
              { "type": "SectionTask", "taskName": "Special", "sectionName": "Special Request" },
              { "type": "HoldObjectTask", "taskName": "Take", "targetObjectTypeName": "FoodCartHoldableObject" },
              { "type": "ReleaseObjectTask", "taskName": "Park", "targetObjectTypeName": "FoodCartObject" },
              { "type": "Chore", "taskName": "Chore" },
              { "type": "SectionTask", "taskName": "BOARDING", "sectionName": "BOARDING" },
              { "type": "HoldObjectTask", "taskName": "Later", "targetObjectTypeName": "FoodCartObject" }
            ] } }
            """)));
        // The nuts are the one thing to hand out; without them Special, Take and Park vanish while
        // the plain chore between the sections stays.
        if (hasNuts) ContentManager.Instance.ForceGrant(Content.Asset<ContentSubCategorySo>("SupplyNuts"));
        rig.Runner.MaxConcurrentTasks = 9;

        rig.Run(Content.Asset<TaskFlowSO>("Round"));
        Assert.Equal(expected, string.Join(' ', rig.Started));
    }

    /// <summary>
    /// Behaves exactly like a Chore and differs only in its type.
    /// </summary>
    sealed class GalleyFire : Chore;
}
