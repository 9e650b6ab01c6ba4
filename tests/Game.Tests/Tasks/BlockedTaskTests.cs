/*
 * Drives the task runner through flows whose tasks lack a supply or a skill, and checks how a
 * skip, a refusal or a forced failure ends them. The rig runs a flow and records what started and
 * how it ended, as texts of name, outcome and reason. Skips come in two buckets, Emergency and
 * Special, and a used one stays used until a flow is run again. Chains are groups with a target
 * task to which the runner can jump, and the helpers at the end build them.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Sunmerra.Flow.TaskRunner.AdSkipBucket;

namespace Tests.Tasks;

/// <summary>What the runner does with tasks whose supply was not bought.</summary>
public sealed class BlockedTaskTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no skip or ending carries
    /// over from one case to the next.
    /// </summary>
    readonly FlowRig rig = new(GameHost.WithManagers(("flows/gates.assets.json", """
        { "FlightContentGateConfig": {
          "type": "FlightContentGateConfigSo", "specialRequestsUnlockLevel": 1, "emergencyUnlockLevel": 1 } }
        """)));

    TaskRunner Runner => rig.Runner;

    public void Dispose() => rig.Dispose();

    /// <summary>
    /// Bag and Kit share the Emergency bucket, Nuts is Special. Special is refused at first because
    /// Nuts is not yet at work. The one Emergency skip completes Bag, so Kit is left out and the
    /// flow reaches Nuts. The second call returns false and must not invoke its callback, so paid
    /// stays 1.
    /// </summary>
    [Fact]
    public void EachSkipServesOnceInAFlowAndLaterTasksOfItsSortAreLeftOut()
    {
        var paid = 0;
        var flow = FlowRig.Flow(
            Needing("SupplyVomitBags", "Bag"), Needing("SupplyFirstAidKit", "Kit"), Needing("SupplyNuts", "Nuts"));
        rig.Run(flow);
        Assert.True(Runner.CanOfferAdSkipForMissingRequirementsTask(Emergency));
        Assert.False(Runner.CompleteAdSkipSuccess(Special));

        Assert.True(Runner.CompleteAdSkipSuccess(Emergency, () => paid++));
        Assert.False(Runner.CompleteAdSkipSuccess(Emergency, () => paid++));

        Assert.Equal(1, paid);
        Assert.Equal(["Bag Completed AdSkip", "Kit Skipped AdSkip"], rig.Endings);
        Assert.True(Runner.CanOfferAdSkipForMissingRequirementsTask(Special));
        // Running the flow anew gives the used Emergency skip back.
        rig.Run(flow);
        Assert.True(Runner.IsAdSkipAvailable(Emergency));
    }

    /// <summary>
    /// The skip completes only the first task. The second lacks the same skill and is left out with
    /// SkillRequirement as its reason, not AdSkip as with a missing supply.
    /// </summary>
    [Fact]
    public void AMissingSkillBlocksUntilItsSkipIsUsed()
    {
        rig.Run(Untrained("First"), Untrained("Second"));

        Assert.True(Runner.TryAdSkipFirstBlockedActiveTask());

        Assert.Equal(["First Completed AdSkip", "Second Skipped SkillRequirement"], rig.Endings);

        static Chore Untrained(string name) => new()
        {
            TaskName = name, RequiredSkillItem = Content.Asset<SkillSo>("Barista"), AllowWhenRequirementsMissing = true,
        };
    }

    /// <summary>
    /// Take starts and is completed at once, Carry is completed without ever starting, and Give is
    /// at work. Carry still scores its SeatBelt success. The jump itself uses no skip: Special is
    /// still available and is spent only when Give is completed, after which Tidy starts.
    /// </summary>
    [Fact]
    public void AChainWithoutItsSupplyJumpsFromTheTakingToItsTargetAndScoresWhatItPassed()
    {
        var (chain, target) = Chain();
        rig.Run(chain, FlowRig.Chore("After"));

        Assert.Equal(["Take Completed AdSkip", "Carry Completed AdSkip"], rig.Endings);
        Assert.Equal(["Take", "Give"], rig.Started);
        Assert.Equal(1, target.Running);
        Assert.Equal(1, FlightEndSummaryTracker.Instance.GetTally(nameof(SatisfactionType.SeatBelt)).Successes);
        Assert.True(Runner.IsAdSkipAvailable(Special));

        Assert.True(Runner.CompleteAdSkipSuccess(Special));
        Assert.Equal(["Take", "Give", "Tidy"], rig.Started);
    }

    /// <summary>
    /// The chain is left out for either of two reasons: its Special skip was used as Take started,
    /// or Take may not jump to the target. In both cases all four steps end as skipped, Take
    /// included, and the flow goes on to After.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void AChainThatNoOfferCouldEndIsLeftOut(bool isSkipUsed, bool mayJump)
    {
        // First holds the flow back, so that the listener below is in place before Take starts.
        var first = FlowRig.Chore("First");
        rig.Run(first, Chain(mayJump).Group, FlowRig.Chore("After"));
        if (isSkipUsed) UseTheSkipWhileTheChainIsUnderWay();
        rig.Finish(first);
        rig.Game.Run(2);

        Assert.Equal("After", rig.Started[^1]);
        Assert.Equal(
            ["Carry", "Give", "Take", "Tidy"],
            rig.Ended.Where(end => end is { IsSkipped: true, SkipReason: TaskSkipReason.AdSkip })
                .Select(end => end.TaskName).Order());

        void UseTheSkipWhileTheChainIsUnderWay() => EventManager.Subscribe<TaskStart>(start =>
        {
            if (start.TaskName == "Take") Runner.ConsumeAdSkip(Special);
        });
    }

    /// <summary>
    /// Here the offer is its own target. The skip completes it together with Rest, which never
    /// starts. That uses up Special, so Nuts is left out for want of a skip and After follows.
    /// </summary>
    [Fact]
    public void ASkipAtAChainsLastOfferIsUsedUpAndTheFlowGoesOn()
    {
        var offer = new Chore { TaskName = "Offer", Delay = 0, CompletesParentChain = true };
        rig.Run(Group(offer, offer, FlowRig.Chore("Rest")), Needing("SupplyNuts", "Nuts"), FlowRig.Chore("After"));

        Assert.True(Runner.CompleteAdSkipSuccess(Special));

        Assert.Equal(["Offer Completed AdSkip", "Rest Completed AdSkip", "Nuts Skipped AdSkip"], rig.Endings);
        Assert.Equal(["Offer", "After"], rig.Started);
    }

    [Fact]
    public void DecliningFailsTheTaskOrItsWholeChainAndUsesNoSkip()
    {
        rig.Run(Needing("SupplyNuts", "Nuts"), Chain().Group, FlowRig.Chore("After"));

        Assert.True(Runner.RejectAdSkipForBlockedTask());
        Assert.Equal("Nuts Failed ForceComplete", rig.Endings.First());
        // By now Take and Carry have been completed by the jump as well. Clearing them along with
        // Nuts leaves just what the second refusal causes.
        rig.Ended.Clear();
        Assert.True(Runner.RejectAdSkipForBlockedTask());
        // After is an ordinary task, so there is nothing blocked left to refuse.
        Assert.False(Runner.RejectAdSkipForBlockedTask());

        // The steps behind the target are skipped first, then the target itself fails.
        Assert.Equal(["Tidy Skipped ParentChainSkip", "Give Failed ParentChainSkip"], rig.Endings);
        Assert.Equal("After", rig.Started[^1]);
        Assert.True(Runner.IsAdSkipAvailable(Special));
    }

    /// <summary>
    /// Taking derives from Chore, yet asking for Chore finds nothing while Derived is at work, as
    /// the class must match exactly. The first call for Cup likewise has no effect because Aimed is
    /// not active yet. The same call fails it once Derived has made way.
    /// </summary>
    [Fact]
    public void ATaskIsFailedByItsExactClassOrTarget()
    {
        rig.Run(new Taking { TaskName = "Derived", Delay = 0 }, new Chore { TaskName = "Aimed", Target = nameof(Cup) });

        Assert.False(Runner.FailFirstActiveTaskOfType(typeof(Chore), TaskSkipReason.AdSkip));
        Runner.FailActiveTasksTargeting(typeof(Cup));
        Assert.True(Runner.FailFirstActiveTaskOfType(typeof(Taking), TaskSkipReason.AdSkip));
        Runner.FailActiveTasksTargeting(typeof(Cup));

        Assert.Equal(["Derived Failed AdSkip", "Aimed Failed Timeout"], rig.Endings);
    }

    /// <summary>
    /// The first source that settles the matter wins. VomitPuddle is Special in spite of its
    /// emergency category, and the emergency category outweighs SupplyNuts. Cup settles nothing, so
    /// the category decides, and without one the supply does.
    /// </summary>
    [Theory]
    [InlineData("firstaidkitObject", null, null, true)]
    [InlineData("PainkillerRelease", null, null, false)]
    [InlineData("VomitPuddle", "SuppliesEmergency", null, false)]
    [InlineData(null, "SuppliesEmergency", "SupplyNuts", true)]
    [InlineData("Cup", "SuppliesSpecialRequests", "SupplyFireExtinguisher", false)]
    [InlineData("Cup", null, "SupplyFireExtinguisher", true)]
    public void ATasksSkipFollowsItsTargetThenItsCategoryThenItsSupply(
        string? target, string? category, string? supply, bool isEmergency)
    {
        var task = new Chore
        {
            Target = target,
            RequiredContentCategory = Content.FindAsset<ContentCategorySo>(category ?? ""),
            RequiredContentSubCategory = Content.FindAsset<ContentSubCategorySo>(supply ?? ""),
        };

        Assert.Equal(isEmergency ? Emergency : Special, Runner.GetAdSkipBucket(task));
    }

    static Chore Needing(string supply, string name) => new()
    {
        TaskName = name, Delay = 0, AllowWhenRequirementsMissing = true,
        RequiredContentSubCategory = Content.Asset<ContentSubCategorySo>(supply),
    };

    /// <summary>
    /// Take can jump because it is a Taking with CompletesParentChain set; passing false for
    /// mayJump removes that way out. Give has a delay of 30, yet the jump has it running as soon as
    /// the flow is run.
    /// </summary>
    static (TaskGroupSO Group, Chore Target) Chain(bool mayJump = true)
    {
        var target = new Chore { TaskName = "Give", Delay = 30 };
        var take = new Taking { TaskName = "Take", Delay = 0, CompletesParentChain = mayJump };
        var carry = new Chore
        {
            TaskName = "Carry", Delay = 0, HasSatisfactionType = true, SatisfactionType = SatisfactionType.SeatBelt,
        };
        return (Group(target, take, carry, target, FlowRig.Chore("Tidy")), target);
    }

    /// <summary>
    /// The target has to be the same instance as one of the steps, as it is for both callers.
    /// </summary>
    static TaskGroupSO Group(BaseTaskSo target, params BaseTaskSo[] steps) => new()
    {
        InnerTasks = steps, AdSkipTargetTask = target, AllowWhenRequirementsMissing = true,
        RequiredContentSubCategory = Content.Asset<ContentSubCategorySo>("SupplyBlanket"),
    };

    /// <summary>
    /// Differs from a plain chore in moving its target, and also serves as the derived class in the
    /// test of exact classes.
    /// </summary>
    sealed class Taking : Chore
    {
        public override bool MovesItsTarget => true;
    }
}
