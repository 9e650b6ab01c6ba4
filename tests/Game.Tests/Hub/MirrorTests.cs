/*
 * Tests the mirror in the room, where the player tries on characters and outfits, buys and saves
 * them, and the company card with the player's name. StepUp walks to the mirror and returns a
 * driver for the open panel; Start runs a host on a given save folder, so that a second one can
 * load what the first left. Choosing changes the visible model at once, but only saving or buying
 * makes it last. Saving also takes a profile photo, whose path is kept in the save.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Hub;

public class MirrorTests
{
    /// <summary>
    /// The body the player's model wears now, saved or only tried on.
    /// </summary>
    static string Look => PlayerCharacterModelController.Instance.CurrentSockets!.OutfitRenderer.Body.Name;

    static string[] Photos => Directory.GetFiles(ProfilePhotos.Folder, "profile_photo_*");

    [Fact]
    public void WhatIsOnlyTriedOnIsDroppedOnLeavingAndCostsNothing()
    {
        // The odd fraction tests the rounding on both sides. With a price of 1000 the purse holds
        // 734.9 and shows 734, while the 265.1 missing are announced as 266, so the player is not
        // promised a purchase that would fail.
        using var game = Tablet.InHubAfter(1, record =>
            record.Money = Numbers.PriceOfOutfit("host_a_outfit_03") - 265.1f);
        var (screen, money, price) = (StepUp(game), game.Data.CurrentMoney, Numbers.PriceOfOutfit("host_a_outfit_03"));
        Assert.Equal(($"{price - 266}", 2), (screen.Read("CharacterPanel/MoneyText"), MirrorLightsOn()));

        game.Choose("host_a");
        game.Choose("host_a_outfit_03");
        Assert.Equal(("people/tomas-navy", Money.Whole(price)), (Look, screen.Read("BuyButton/AmountText")));
        screen.Press("CharacterPanel/BuyButton");
        Assert.Equal("You need 266 more coins.", screen.Read("HintText"));
        // Right after the refused press the hint is out of its resting place, so the refusal can
        // be seen even if the words were there before.
        Assert.NotEqual(Vector3.Zero, screen.Find<Label>("HintText").Object.LocalPosition);
        game.Choose("host_a_vip");
        // The VIP look can be neither saved nor bought here.
        Assert.False(screen.CanPress("SaveButton") || screen.IsShown("CharacterPanel/BuyButton"));
        Legibility.AssertHolds(screen);

        game.Tap(Key.Escape);
        game.Run(1);
        // Leaving without saving brings back the old look, charges nothing, turns off both lamps
        // and hides the model. No photo exists, as nothing was saved.
        Assert.Equal(("people/mira", money, 0), (Look, game.Data.CurrentMoney, MirrorLightsOn()));
        Assert.Equal(Controls.None, InputLocks.Locked);
        Assert.False(PlayerCharacterModelController.Instance.IsModelVisible);
        Assert.Empty(Photos);
    }

    [Fact]
    public void WhoeverEndsAllTasksAtOnceGetsOneScreenOnly()
    {
        using var game = GameHost.InHub(record => record.SkipTo(2));
        // The devices must be ready first, or ending the tasks would not put tablet and mirror in
        // competition.
        game.RunUntil(() => World.All<RoomDevice>().All(device => device.IsInteractable()));

        DebugConsoleOptions.Current.CompleteAllActiveTasks();
        game.Run(1);

        // Of the two screens the tablet wins and the mirror stays closed.
        Assert.True(World.First<MainMenu>()!.IsTabletUiActive);
        Assert.False(CharacterPanelController.Instance.IsOpen);
    }

    [Fact]
    public void WhatTheShopGivesIsSeenAtOnce()
    {
        using var game = Tablet.InHubAfter(1);
        var screen = StepUp(game);
        game.Choose("hostess_a_outfit_05");
        var price = Numbers.PriceOfOutfit("hostess_a_outfit_05");
        // The full price is missing, since this save starts without gems.
        Assert.Equal($"You need {price} more gems.", screen.Read("HintText"));

        // The panel stays open while the balance changes, so the hint has to follow the data
        // without a new choice.
        game.Data.GemUpdated(price);
        Assert.Equal("Buy it, and wear it at once.", screen.Read("HintText"));
        // The outfit is unlocked through the data, not the panel's own button. The open panel must
        // still drop its buy button and allow saving.
        game.Data.TryUnlockOutfit("hostess_a_outfit_05");
        Assert.False(screen.IsShown("CharacterPanel/BuyButton"));
        game.Choose("SaveButton");
        Assert.Equal("people/mira-retro", Look);
    }

    /// <summary>
    /// One outfit costs coins, the other gems. The two numbers are what must be left: 0 of the
    /// currency spent, and an untouched 7000 of the other.
    /// </summary>
    [Theory]
    [InlineData("host_a_outfit_02", "people/tomas-summer", 0, 7000)]
    [InlineData("host_a_outfit_05", "people/tomas-retro", 7000, 0)]
    public void BuyingChargesAndDressesAndTheNextDayTheMirrorStillWorks(string outfit, string look, int money, int gems)
    {
        using var saves = new TemporaryFolder();
        // A remainder of 0 coins marks the outfit as paid in coins. The save then gets exactly its
        // price in coins and 7000 gems, otherwise the reverse.
        using (var game = Start(saves, record =>
            (record.Money, record.Gem) = money == 0
                ? (Numbers.PriceOfOutfit(outfit), gems) : (money, Numbers.PriceOfOutfit(outfit))))
        {
            StepUp(game);
            game.Choose("host_a");
            game.Choose(outfit);
            // The panel is left without pressing save, so buying alone must put the outfit on for
            // good.
            game.ChooseByKeys("CharacterPanel/BuyButton");
            game.Choose("CharacterPanel/BackButton");
        }

        using var again = Start(saves);
        var screen = StepUp(again);
        Assert.Equal((look, money, gems), (Look, again.Data.CurrentMoney, again.Data.CurrentGem));
        Assert.True(screen.IsShown($"{outfit}/EquippedFrame") && screen.CanPress("SaveButton"));
        // The badge shows a photo of the player, not the stock portrait.
        Assert.NotEqual("crew/mira", screen.Find<Image>("Badge/Photo").Sprite?.Name);
    }

    [Fact]
    public void EverySaveFramesTheHeadInWhatWasSavedAndTwoPhotosAreKept()
    {
        using var game = Tablet.InHubAfter(1);
        var screen = StepUp(game);
        List<string> photographed = [];
        // Stands in for the real camera shot, so the framing can be checked at the moment of the
        // photo. The camera must point almost exactly at the head, and the head must face it
        // within 20.
        World.Local<Stage>().Photographer = (camera, width, height) =>
        {
            var head = PlayerCharacterModelController.Instance.CurrentSockets!.CameraHeadBone;
            Assert.InRange(Maths.Angle(camera.Object.Forward, head.Position - camera.Object.Position), 0, 0.5f);
            Assert.InRange(Maths.Angle(camera.Object.Forward, -head.Forward), 0, 20);
            photographed.Add(Look);
            return Texture.Painted(width, height, _ => Vector4.One);
        };

        // The same character comes twice running in the middle, since a save without a change must
        // also replace the badge picture.
        foreach (var character in (string[])["hostess_a", "host_a", "host_a", "hostess_a"])
        {
            var before = screen.Find<Image>("Badge/Photo").Sprite;
            game.Choose(character);
            game.Choose("SaveButton");
            Assert.NotSame(before, screen.Find<Image>("Badge/Photo").Sprite);
        }

        var record = SaveGameBridge.Data!;
        Assert.Equal(["people/mira", "people/tomas", "people/tomas", "people/mira"], photographed);
        // Four saves leave two files. Sorted by name the previous photo comes before the latest,
        // so the names follow the order of taking.
        Assert.Equal([record.ProfilePhotoPreviousPath, record.ProfilePhotoLatestPath], Photos.Order());
    }

    [Fact]
    public void ASaveCannotHaveAFileOutsideTheCapturesShownOrDeleted()
    {
        // Both files exist and are real images, but lie outside the photo folder. The badge must
        // fall back to the stock portrait, and a save, which drops older photos, must leave both
        // files alone.
        using var elsewhere = new TemporaryFolder();
        var (shown, doomed) = (Path.Combine(elsewhere.Path, "a.png"), Path.Combine(elsewhere.Path, "b.png"));
        foreach (var path in new[] { shown, doomed })
            File.WriteAllBytes(path, Texture.Painted(2, 2, _ => Vector4.One).ToPng());
        using var game = Tablet.InHubAfter(
            1, record => (record.ProfilePhotoLatestPath, record.ProfilePhotoPreviousPath) = (shown, doomed));

        Assert.Equal("crew/mira", StepUp(game).Find<Image>("Badge/Photo").Sprite?.Name);
        game.Choose("SaveButton");

        Assert.True(File.Exists(shown) && File.Exists(doomed));
        // The outside path is not carried over as the previous photo either.
        Assert.Equal("", SaveGameBridge.Data!.ProfilePhotoPreviousPath);
    }

    /// <summary>
    /// A percent is given as a fraction, so 0.1 reads 10%. A flat 2.5 is shown as the whole number
    /// 2, while a multiplier keeps its decimal.
    /// </summary>
    [Theory]
    [InlineData(BuffOperation.Percent, 0.1f, "+10% XP")]
    [InlineData(BuffOperation.Flat, 2.5f, "+2 XP")]
    [InlineData(BuffOperation.Multiplier, 1.5f, "x1.5 XP")]
    public void ABuffIsPutIntoWords(BuffOperation operation, float value, string expected) =>
        Assert.Equal(expected, BuffBadgeView.Describe(new Buff { Operation = operation, Value = value }, "XP"));

    /// <summary>
    /// Spaces around a name go, and a long one is cut without leaving a space at its end. A blank
    /// one is refused: null stands for the name from before, and no event is raised.
    /// </summary>
    [Theory]
    [InlineData("  Ana  ", "Ana", 1)]
    [InlineData("Bartholomew Jones", "Bartholomew", 1)]
    [InlineData("   ", null, 0)]
    public void TheNameIsChangedOnTheCompanyCard(string typed, string? expected, int events)
    {
        using var game = Tablet.InHubAfter(1);
        var screen = game.PickUpTablet();
        var (before, heard) = (game.Data.PlayerName, 0);
        EventManager.Subscribe<PlayerNameChanged>(_ => heard++);
        game.Choose("CompanyCardButton");
        game.Choose("EditButton");
        game.Feed.Type(typed);
        game.Step();
        game.Tap(Key.Enter);

        Assert.Equal((events, false), (heard, screen.IsShown("PlayerNameInput")));
        // The name appears in three places, and each must follow the change.
        Assert.All(["CompanyCard/NameText", "Home/PlayerName", "TabletScreen/Owner"],
            label => Assert.Equal(expected ?? before, screen.Read(label)));
    }

    /// <summary>
    /// Either way the card ends up closed; only the fate of the unconfirmed name differs.
    /// </summary>
    [Theory]
    [InlineData(false, "Ana")]
    [InlineData(true, SaveData.DefaultPlayerName)]
    public void ClosingTheCardKeepsATypedNameAndEscapeDropsIt(bool escapes, string expected)
    {
        using var game = Tablet.InHubAfter(1);
        var screen = game.PickUpTablet();
        game.Choose("CompanyCardButton");
        game.Choose("EditButton");
        game.Feed.Type("Ana");
        game.Step();
        if (escapes) game.Tap(Key.Escape);
        else game.Choose("CompanyCard/DoneButton");

        game.Run(1);
        Assert.Equal((expected, false), (game.Data.PlayerName, screen.IsShown("CompanyCard")));
    }

    /// <summary>Walks up to the mirror and uses it.</summary>
    internal static ScreenDriver StepUp(GameHost game)
    {
        var (player, mirror) = (World.First<FirstPersonController>()!, World.First<MirrorObject>()!);
        var screen = new ScreenDriver(game);
        // Until the mirror is ready and the feet are free, the walk and the key press below would
        // have no effect.
        game.RunUntil(() => mirror.IsInteractable() && !InputLocks.IsLocked(Controls.Feet));
        // A fixed spot at the player's own height makes the short walk end within reach of the
        // mirror.
        player.TeleportTo(player.Object.Position with { X = 0.8f, Z = 0.4f }, Quaternion.Identity);
        player.LookTowards(mirror.Object.Position);
        game.Hold(GameKeys.Forward, seconds: 0.4f);
        game.Run(0.2f);
        game.Tap(GameKeys.Take);
        // The panel can take presses before the camera has arrived, so both are awaited.
        game.RunUntil(() => screen.CanPress("CharacterPanel/BackButton") && !Camera.Main!.IsBlending, seconds: 2);
        return screen;
    }

    /// <summary>
    /// The save is set to level 2 after one flight, with movement tutorial and tours done so that
    /// none gets in the way. The caller's own changes come last and therefore win.
    /// </summary>
    static GameHost Start(TemporaryFolder saves, Action<SaveData>? prepare = null) =>
        new GameHost(dataFolder: saves.Path, prepare: record =>
        {
            (record.SceneLevel, record.PlaythroughCount, record.MovementTutorialCompleted) = (2, 1, 1);
            record.KnowTheTours();
            prepare?.Invoke(record);
        }).WaitFor(ESceneType.CharacterRoom);

    /// <summary>
    /// The lamps are children of the controller, and a lit one is an active child.
    /// </summary>
    static int MirrorLightsOn() =>
        World.First<CharacterRoomLightController>()!.Object.Children.Count(lamp => lamp.IsActive);
}
