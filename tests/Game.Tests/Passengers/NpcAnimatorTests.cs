/*
 * Checks the poses of a passenger against the state tables: that the named states exist, which
 * follow by themselves, what is played when a variant is missing, and how an action blends back to
 * an idle. Passenger() builds a lone body with an Animator and an NpcAnimator, the tests ask for
 * poses, and the host's clock drives the blends. Most results are read from the animator's next
 * state, the target of a blend under way, or from the progress of its current one.
 */
using Engine.Figures;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class NpcAnimatorTests
{
    // One layer, left variants only, one idle of three.
    const string Sparse = """
        {
          "Sparse": { "type": "StateTable", "clips": "people/clips",
            "layers": [{ "start": "Idle1_Transition", "states": {
            "Idle1_Transition": { "clip": "sit" }, "CalmDown": { "clip": "calmDown" }, "PhoneIdle": { "clip": "phone" },
            "ScratchCardGood": { "clip": "scratchGood" }, "TakeSleepKit": { "clip": "takeSleepKit" },
            "PaymentLeft": { "clip": "payCard" }, "EatingFromPlate": { "clip": "eatPlate" } } }] },
          "Sleepy": { "type": "StateTable", "basedOn": "Passenger", "replace": { "sit": "sleep" } }
        }
        """;

    /// <summary>
    /// The Animator gets its table as it is added, before the NpcAnimator that plays on it. The
    /// caller owns the returned host and must dispose of it.
    /// </summary>
    static TestHost Passenger(out NpcAnimator anim, string table = "Passenger")
    {
        var host = new TestHost(("sparse.assets.json", Sparse));
        var body = new SceneObject("Passenger");
        body.Add<Animator>(made => made.Table = Content.Asset<StateTable>(table));
        anim = body.Add<NpcAnimator>();
        return host;
    }

    /// <summary>
    /// Null means that no blend is under way, which is how a test sees that a request was ignored.
    /// </summary>
    static string? Heading(NpcAnimator anim) => anim.Animator.Next()?.Id.Name;

    [Fact]
    public void EveryNamedPoseIsInTheTableAndEachRightOneMirrorsItsLeftOne()
    {
        using var host = Passenger(out var anim);
        // Reads the static fields by reflection, so a pose added later is tested without a change
        // here. The list mixes StateId and SidedState values, which OfType separates below.
        var named = typeof(PassengerStates).GetFields().Select(field => field.GetValue(null)).ToList();
        // These share the type StateId but name animator parameters, not states. A new parameter
        // has to be added here, or the test will look for a state of that name and fail.
        StateId[] parameters = [PassengerStates.IdleIndex, PassengerStates.RightOfAisle,
            PassengerStates.BagInLeftHand, PassengerStates.AtWindow, PassengerStates.IsWithCrew,
            PassengerStates.IsReaching, PassengerStates.IsCalling, PassengerStates.HasBeltOnLap];
        // States whose names are written out or built from a number, and so are tested in addition
        // to the fields.
        StateId[] more =
            ["VomitGoodEnding", "VomitBadEnding", .. Enumerable.Range(0, 3).Select(PassengerStates.IdleTransition)];
        // A state may lie on the base layer or on layer 1; either will do.
        Assert.All(named.OfType<StateId>().Except(parameters).Concat(more),
            state => Assert.True(anim.Animator.HasState(state) || anim.Animator.HasState(state, 1), state.Name));

        var sheets = anim.Animator.Table.Layers[0].States;
        Assert.All(named.OfType<SidedState>(), pose =>
        {
            // A pair shares one clip and only the right state is mirrored, so a separate clip for
            // the right side would fail.
            var (left, right) = (sheets[pose.Left.Name!], sheets[pose.Right.Name!]);
            Assert.Equal((left.Clip, false, true), (right.Clip, left.Mirror, right.Mirror));
        });
    }

    [Theory]
    [InlineData("StowSuitcase", "SitDown", 0)]
    [InlineData("FoodGrab", "Drink", 2.1f)]
    [InlineData("ShowBoardingPassRightEnter", "ShowBoardingPassRightIdle", 0)]
    [InlineData("VomitGood", "VomitGoodEnding", 0)]
    [InlineData("VomitBad", "VomitBadEnding", 0)]
    [InlineData("EatingFromPlate_Transition", "EatingFromPlate", 0)]
    [InlineData("KitToSleep", "Sleep", 0)]
    public void SomePosesLeadOnByThemselves(string from, string to, float notBefore)
    {
        using var host = Passenger(out var anim);
        anim.Play(from);
        host.RunUntil(() => Heading(anim) == to, 5);
        // The lower bound matters for FoodGrab, which must hold for more than 2.1 seconds. The
        // zero rows only ask that some time has passed.
        Assert.True(Clock.Time > notBefore);
    }

    [Fact]
    public void AMissingRightVariantFallsBackOnlyForPhoneKitAndCards()
    {
        using var host = Passenger(out var anim, "Sparse");
        // The sparse table has CalmDown and PaymentLeft but no right variants, and no greeting at
        // all. None of the three calls may start a blend, or a left-handed gesture would be played
        // on the wrong side.
        anim.PlayCalmDown(isLeft: false);
        anim.PlayPayment(isLeft: false);
        anim.PlayGreeting(0);
        Assert.Null(Heading(anim));

        // For the phone, the sleep kit and the scratch cards the left variant is played instead of
        // nothing.
        anim.PlayPhoneStart(isLeft: false);
        Assert.Equal("PhoneIdle", Heading(anim));
        Assert.Equal("TakeSleepKit", anim.PlayTakeSleepKit(isLeft: false).Name);
        Assert.Equal("ScratchCardGood", anim.PlayScratchCardReaction(ScratchCardResult.Prize, isLeft: false).Name);
        anim.PlayEatingFromPlate();
        Assert.Equal("EatingFromPlate", Heading(anim));
        // Only one of the three idles is in this table, so each of nine random draws has to land
        // on it.
        Assert.All(Enumerable.Range(0, 9),
            _ => Assert.Equal("Idle1_Transition", anim.PickRandomIdleTransitionHash().Name));
    }

    [Fact]
    public void ARunningPoseIsNotRestartedButIsBlendedBackTo()
    {
        using var host = Passenger(out var anim);
        anim.PlayOrder();
        host.Run(1);
        anim.PlayOrder();
        Assert.True(anim.IsInState(PassengerStates.Order));

        // Order is still fading out when it is asked for again. It must become the target of a new
        // blend and not be skipped as already running.
        anim.PlayNapkin();
        anim.PlayOrder();
        Assert.Equal("Order", Heading(anim));
    }

    [Theory]
    [InlineData("Passenger", "CalmDown", 0.77f)]
    [InlineData("Passenger", "Drink", 0.29f)]
    [InlineData("Sleepy", "Drink", 0.29f)]
    public void AnActionReturnsToAnIdleAtItsExitTime(string table, string action, float exitTime)
    {
        // "Sleepy" is based on "Passenger" and replaces one clip. The same exit time for Drink
        // shows that timings are also found for a derived table.
        using var host = Passenger(out var anim, table);
        anim.Play(action);
        var returning = anim.Run(anim.CrossFadeToRandomIdleFromState(action));
        host.RunUntil(() => !returning.IsRunning);
        // The routine ends as the blend starts, so the action is still the current state and its
        // progress is the moment of leaving.
        Assert.Equal(exitTime, anim.Animator.Current().NormalizedTime, 0.01f);
        Assert.Matches("Idle[012]_Transition", Heading(anim));

        var began = Clock.Time;
        host.RunUntil(() => !anim.Animator.IsInTransition());
        // The blend itself takes about 0.53 seconds, measured from the end of the routine to the
        // end of the transition.
        Assert.Equal(0.53f, Clock.Time - began, 0.03f);
    }

    [Fact]
    public void NoReturnHappensFromAPoseThatNeverBeginsOrIsLeftEarly()
    {
        using var host = Passenger(out var anim);
        anim.PlayScared();
        // CalmDown was never played, so the routine waits for it in vain and gives up after about
        // 4 seconds.
        var waiting = anim.Run(anim.CrossFadeToRandomIdleFromState("CalmDown"));
        host.RunUntil(() => !waiting.IsRunning);
        Assert.Equal(4, Clock.Time, 0.05f);

        anim.PlayCalmDown(isLeft: true);
        anim.Run(anim.CrossFadeToRandomIdleFromState("CalmDown"));
        host.Run(1);
        // The routine has seen CalmDown begin and now sees it left. Six more seconds give a late
        // return to idle time to show itself.
        anim.PlayScared();
        host.Run(6);
        Assert.True(anim.IsInState(PassengerStates.Scared));
    }

    [Fact]
    public void OneCycleOfALoopEndsAtOneAndAnExitTimeCountsWithinThePass()
    {
        using var host = Passenger(out var anim);
        anim.PlayVomitStart();
        var cycle = anim.Run(anim.OneCycleOf(PassengerStates.VomitStart));
        host.RunUntil(() => !cycle.IsRunning);
        Assert.Equal(1, anim.Animator.Current().NormalizedTime, 0.01f);

        // A looping state at 2.3 is 0.3 into its third pass, beyond 0.25 but short of 0.5. A state
        // that plays once counts its whole progress, so 2.3 is past 0.5.
        Assert.True(AnimatorHelper.ReachedExitTime(new StateProgress("Loop", 2.3f, Loops: true), 0.25f));
        Assert.False(AnimatorHelper.ReachedExitTime(new StateProgress("Loop", 2.3f, Loops: true), 0.5f));
        Assert.True(AnimatorHelper.ReachedExitTime(new StateProgress("Once", 2.3f, Loops: false), 0.5f));
    }

    [Fact]
    public void TimingsOfAnotherLayoutAreNotRead()
    {
        using var host = Passenger(out var anim);
        // A bake with another version must be refused as a whole, since its numbers might be
        // misread.
        Content.Asset<AnimatorTransitionBake>("AnimatorTransitionBake").SchemaVersion = 4;
        Assert.False(AnimatorTransitionLookup.TryGet(anim.Animator, PassengerStates.Drink, out _));
    }
}
