using Engine.Figures;
using Engine.Sound;
using Sunmerra.Cabin;
using Sunmerra.Care;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Requests;
using static Sunmerra.Core.SatisfactionType;

namespace Tests.Care;

public sealed class CareTests : IDisposable
{
    readonly RequestFlight flight = new(new() { NosebleedCount = 1, LostItemCount = 1, BoardingPassCount = 3 });
    readonly List<TaskComplete> ended = [];

    public CareTests()
    {
        EventManager.Subscribe<TaskComplete>(ended.Add);
        foreach (var guest in flight.Passengers) guest.Interactable.ChangeState();
    }

    GameHost Game => flight.Game;

    static Interactor Hands => Interactor.Instance;

    public void Dispose() => flight.Dispose();

    [Theory]
    [InlineData("Nosebleed", HelpNosebleed, "A nose is bleeding", "Fetch a napkin", "Bring the napkin")]
    [InlineData("LostItem", FindLostItem, "Something is lost", "Pick it up", "Bring it back")]
    public void StepsThatStartTogetherAdvanceOnlyInOrderAndScoreOnce(
        string chain, SatisfactionType score, params string[] steps)
    {
        TaskRunner.Instance.MaxConcurrentTasks = 4;
        Start(chain);
        Assert.Equal(4, TaskRunner.Instance.GetActiveTasks());
        Game.Run(seconds: 3);
        Assert.Empty(ended);

        flight.Attend(Assert.Single(flight.Asking));
        Game.Run(seconds: 3);
        Assert.Single(ended);
        var player = new TestPlayer(Game);
        player.FlyUntil(() => ended.Count > 0 || World.All<LostItemHoldable>().Exists(thing => thing.IsMarked));

        // The thing may lie so near that it is found before its owner has finished speaking.
        player.Body.Stand();
        Game.RunUntil(() => ended.Count > 0);
        player.FlyUntil(() => ended.Count == 3);
        Game.Run(seconds: 3);

        Assert.Equal(steps, ended.Select(task => task.TaskName));
        Assert.Equal((1, 0), RequestFlight.Tally(score));
        AssertNothingIsLeft();
    }

    [Fact]
    public void ALostThingWaitsForItsOwnersWordsAndTheThanksComeAfterTheHandOver()
    {
        Start("LostItem");
        var lost = LostItemRuntime.Current;
        var (owner, item) = (lost.AssignedPassenger!, lost.SpawnedItem!);
        Assert.False(item.IsInteractable() || item.IsMarked);

        flight.Attend(owner);
        Assert.True(IsHeard($"Npc/{LostItemDatabaseSo.ResolveLostLine(lost.ChosenType)}"));
        new TestPlayer(Game).FlyUntil(() => item.IsHeld);
        Game.Run(seconds: 0.5f);
        flight.StandBy(owner);
        flight.Press(GameKeys.Give, owner.Interactable);

        Game.Run(seconds: 0.95f);
        var hand = owner.Object.Require<Figure>().Socket(owner.IsLeftSideOfAisle ? Bone.HandR : Bone.HandL);
        var given = hand.Children.Single(thing => thing.IsActive && thing.Name.StartsWith("Lost"));
        Assert.InRange(Vector3.Distance(given.Position, hand.Position), 0, 0.1f);
        Game.Run(seconds: 2.55f);
        Assert.Equal((false, (0, 0)), (IsHeard("Npc/LostItemThanks"), RequestFlight.Tally(lost.Score)));
        Game.Run(seconds: 0.3f);
        Assert.Equal((true, (1, 0)), (IsHeard("Npc/LostItemThanks"), RequestFlight.Tally(lost.Score)));
    }

    [Theory]
    [InlineData("Nosebleed")]
    [InlineData("LostItem")]
    public void WithNobodyToAskTheLaterStepsAreSkipped(string chain)
    {
        foreach (var guest in flight.Passengers) guest.IsOfferBubbleActive = true;

        Start(chain);
        Game.RunUntil(() => ended.Count == 3);

        Assert.Equal([false, true, true], ended.Select(task => task.IsSkipped));
    }

    /// <summary>The tester forces the first so many steps, and the player does the rest.</summary>
    [Theory]
    [InlineData("Nosebleed", 3, 2)]
    [InlineData("Nosebleed", 3, 3)]
    [InlineData("LostItem", 3, 2)]
    [InlineData("LostItem", 3, 3)]
    [InlineData("LeftBehind", 3, 1)]
    [InlineData("LeftBehind", 3, 3)]
    [InlineData("TooHotOrCold", 1, 0)]
    [InlineData("TooHotOrCold", 1, 1)]
    public void ForcedOrDoneItEndsAndLeavesNothingBehind(string chain, int steps, int forced)
    {
        Start(chain);
        while (ended.Count < forced)
        {
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
            Game.Run(seconds: 1);
        }

        new TestPlayer(Game).FlyUntil(() => ended.Count == steps);
        Game.Run(seconds: 3);

        AssertNothingIsLeft();
    }

    [Fact]
    public void AfterARoundWithTheExtrasTheNapkinsAreWithinReachAgain()
    {
        FoodCartHoldableObject.EnsureServiceOnTopForAll(CartServiceShelf.Special);
        Start("Nosebleed");

        flight.Attend(Assert.Single(flight.Asking));
        Game.RunUntil(() => World.First<NapkinBoxObject>() is { IsMarked: true });

        Assert.Equal(CartServiceShelf.Food, FoodCartHoldableObject.ResolveServiceOnTopForAll());
    }

    /// <summary>An error in the log fails it when the game closes.</summary>
    [Theory]
    [InlineData("Nosebleed", 1)]
    [InlineData("Nosebleed", 2)]
    [InlineData("LostItem", 2)]
    public void TheGameClosesQuietlyWhileSomethingIsFetchedOrBrought(string chain, int stepsDone)
    {
        Start(chain);

        new TestPlayer(Game).FlyUntil(() => ended.Count == stepsDone);
        Game.Run(seconds: 1);

        Assert.Single(TaskRunner.Instance.GetActiveTaskList());
    }

    [Fact]
    public void PassesCountAtThePressAndTheTaskEndsWithTheLastOnePutAway()
    {
        Start("CheckPasses");
        var rows = new List<string>();
        foreach (var guest in flight.Passengers.Where(guest => guest.Interactable.IsMarked).ToList())
        {
            flight.StandBy(guest);
            guest.Interactable.Interact();
            rows.Add(Counter("Check boarding passes"));
            Assert.Empty(ended);
            Game.RunUntil(() => !guest.IsInTask);
        }

        Game.Step(2);
        Assert.Equal(["1/3", "2/3", "3/3"], rows);
        Assert.Single(ended);
        Assert.Equal((3, 0), RequestFlight.Tally(VerifyBoardingPass));
    }

    [Fact]
    public void AForcedEndChargesEachUncheckedPassAndRaisesNothing()
    {
        EventManager.Subscribe<BoardingPassVerified>(_ => Log.Error("A pass was verified."));
        Start("CheckPasses");

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        Game.Run(seconds: 1);

        Assert.Equal((0, 3), RequestFlight.Tally(VerifyBoardingPass));
        AssertNothingIsLeft();
    }

    [Fact]
    public void ForgottenThingsNeedTheBasketInHandAndFlyIntoIt()
    {
        var gather = new CollectForgottenItemsTask { TaskName = "Gather", RequiredCount = 5, Delay = 0 };
        flight.Start(gather);
        Assert.Empty(ForgottenItemRuntime.Current.SpawnedItems);
        var basket = ForgottenItemRuntime.Basket!;
        Hands.TryHoldDirectly(basket);
        Game.Step(2);
        var items = ForgottenItemRuntime.Current.SpawnedItems;
        Assert.Equal(("0/3", 3), (Counter("Gather"), items.DistinctBy(item => item.Object.Position).Count()));

        var (thing, floor) = (items[0].Object, items[0].Object.Position.Y);
        items[0].Collect();
        Game.Run(seconds: 0.25f);
        Assert.Equal((floor + basket.GetCatchPoint(0).Position.Y) / 2 + 0.7f, thing.Position.Y, tolerance: 0.06f);
        Game.Run(seconds: 0.3f);
        Assert.Same(basket.GetCatchPoint(0), thing.Parent);

        Hands.ForceClear(basket, triggerRelease: true);
        items[1].Collect();
        Assert.Equal((false, "1/3"), (items[1].IsInteractable(), Counter("Gather")));
    }

    static bool IsHeard(string clip) => Mixer.Playing.Any(source => source.Clip.Name.StartsWith(clip));

    static string Counter(string task) =>
        TaskUI.Instance.Find(task)!.TaskData is var row ? $"{row.CurrentProgress}/{row.MaxProgress}" : "";

    void Start(string task)
    {
        SaveGameBridge.Data!.CompletedTutorialIds.AddRange(
            Content.AssetsIn<TutorialDefinition>("tutorials").Select(lesson => lesson.TutorialId));
        flight.Start(Content.Asset<BaseTaskSo>(task));
    }

    void AssertNothingIsLeft()
    {
        Assert.DoesNotContain(flight.Passengers,
            guest => guest.IsInTask || guest.HoldsExclusivePose || guest.Interactable.IsMarked);
        Assert.Empty(flight.Asking);
        Assert.Empty(World.All<ErrandRelease>());
        Assert.Equal((null, Controls.None), (Hands.GetHeldObject(), InputLocks.Locked));
    }
}
