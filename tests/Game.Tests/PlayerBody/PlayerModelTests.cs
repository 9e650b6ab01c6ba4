/*
 * Checks the player's visible body: which model and paints it wears, how it moves its arms and
 * where it sits. Outfits and characters are changed through the saved game data, through a preview
 * that leaves that data alone, or directly through the equipper, and the result is read from the
 * sockets of the current model. Those sockets belong to one model instance, so they are fetched
 * again after a character change.
 */
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;

namespace Tests.PlayerBody;

public sealed class PlayerModelTests : IDisposable
{
    /// <summary>
    /// Adds a figure whose list of states that join the stride holds only GreetingWave.
    /// </summary>
    readonly GameHost game = GameHost.InFlight(flight: 2, files: ("Strider.template.json", """
        { "Animator": { "table": "Passenger" }, "WalkUpperBodyTimeFixWithBase": { "states": ["GreetingWave"] } }
        """));

    static PlayerCharacterModelController Body => PlayerCharacterModelController.Instance;

    static string Look => Body.CurrentSockets!.OutfitRenderer.Body.Name;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOutfitKeepsTheModelAndAnotherCharacterReplacesItAsVisibleAsItWas(bool isVisible)
    {
        var model = Body.ModelInstance!;
        Body.SetModelVisible(isVisible);
        game.Data.TryUnlockOutfit("hostess_a_outfit_03");
        game.Data.EquipOutfit("hostess_a", "hostess_a_outfit_03");
        // An outfit changes the look on the same model instance, whereas another character
        // destroys it and spawns a new one, which has to take over the visibility.
        Assert.Equal((model, "people/mira-navy"), (Body.ModelInstance, Look));

        game.Data.SelectCharacter("host_a");
        game.Step();
        Assert.Equal((false, "people/tomas", isVisible), (model.IsAlive(), Look, Body.ModelInstance!.IsActive));
    }

    [Fact]
    public void APreviewOfSomebodyElsesOutfitShowsTheOwnAndClearingItBringsBackWhatIsSaved()
    {
        // The outfit belongs to another character, so host_a is shown in his own look.
        Body.ShowPreview("host_a", "hostess_a_outfit_03");
        Assert.Equal(("people/tomas", true), (Look, Body.IsModelVisible));
        // The preview is turned half around. The absolute value accepts both 180 and -180.
        Assert.Equal(180, MathF.Abs(Body.ModelInstance!.LocalEuler.Y), 0.1f);

        Body.ClearPreview();
        Assert.Equal(("people/mira", Quaternion.Identity), (Look, Body.ModelInstance.LocalRotation));
    }

    [Fact]
    public void AnOutfitWithoutAModelLeavesTheLookAsItIs()
    {
        // The outfit has no model prefab, so equipping reports false and changes nothing.
        Assert.False(PlayerOutfitEquipper.Equip(Body.CurrentSockets, new PlayerOutfitSO { Id = "coming_soon" }));
        Assert.Equal("people/mira", Look);
    }

    [Fact]
    public void AnOutfitsOwnPaintsAreTakenOffWithIt()
    {
        var (sockets, gold) = (Body.CurrentSockets!, new Material());
        var cut = sockets.OutfitRenderer.Body;

        // The body is the same both times, so a change of materials can come only from the
        // overrides. The null keeps its slot, which leaves gold at index 1.
        PlayerOutfitEquipper.Equip(sockets, new() { OutfitModelPrefab = cut, MaterialOverrides = [null, gold] });
        Assert.Equal([null, gold], sockets.OutfitRenderer.Skin.Materials);

        PlayerOutfitEquipper.Equip(sockets, new() { OutfitModelPrefab = cut });
        Assert.Empty(sockets.OutfitRenderer.Skin.Materials);
    }

    [Theory]
    [InlineData("GreetingWave", 0.4f)]
    [InlineData("GreetingRaise", 0)]
    public void OnlyAListedStateOfTheArmsJoinsTheLegsInTheirStride(string state, float phase)
    {
        var animator = Content.Template("Strider").Spawn<Animator>();
        // The legs start at 0.4 of their cycle. The listed wave takes over that phase, while the
        // raise starts from 0; the tolerance covers the progress of one step.
        animator.Play(animator.Current().Id, time: 0.4f);

        animator.Play(state, layer: 1);
        game.Step();

        Assert.Equal(phase, animator.Current(layer: 1).NormalizedTime, 0.06f);
    }

    [Fact]
    public void WhatIsWornRaisesTheFlightsSalary()
    {
        // Read before the outfit is worn, as the base for the rise. A salary of 500 would have to
        // settle at 550, give or take 1.
        float plain = game.Data.GetCurrentFlightSalary().Total;
        game.Data.TryUnlockOutfit("hostess_a_outfit_05");
        game.Data.EquipOutfit("hostess_a", "hostess_a_outfit_05");

        var earned = LevelEndSettlement.Settle(game.Data).Snapshot.EarningLines;

        Assert.Equal(plain * 1.1f, earned.Sum(line => line.Value), 1f);
    }

    [Theory]
    [InlineData("jump_seat")]
    [InlineData("jump_seat_left")]
    public void OnAJumpSeatTheBodySitsOnThePanBehindTheEyesAndGoesAwayOnStandingUp(string name)
    {
        var seat = World.All<TakeOffSeat>().Single(seat => seat.Object.Name == name);
        var player = World.First<FirstPersonController>()!;
        seat.Initialize();
        seat.Interact();
        // Gives the player time to finish sitting down before the hips are measured.
        game.Run(4);
        var hips = Body.CurrentSockets!.OutfitRenderer.PlaceOf(Bone.Hips);
        Assert.InRange(Vector3.Distance(hips, seat.Object.FindDeep($"{name}_hips")!.Position), 0, 0.03f);
        // The body must sit behind the eyes, at a ground distance of 0.28 to 0.4, and not right
        // below them.
        Assert.InRange(Ground.Distance(hips, player.CameraFollowTarget.Position), 0.28f, 0.4f);

        player.RestoreStandingAfterCutscene();
        // Standing up hides the model and also hands it back to the player as its parent.
        Assert.Equal((false, player.Object), (Body.ModelInstance!.IsActive, Body.ModelInstance.Parent));
    }

    public void Dispose() => game.Dispose();
}
