/*
 * Follows passengers through the whole flight: boarding, sitting down, changing a wrong seat,
 * visiting the lavatory and leaving. Most tests build a Flight, start a movement through
 * NpcSpawner, PlaneManager or a passenger's Interactable, and check positions and states while the
 * game is stepped. Conditions given to RunUntil and WatchUntil often carry assertions of their
 * own, so these hold on the way and not just at the end. Others look only at the seating plan or
 * at who is in the line-up, and repeat it where the result varies from boarding to boarding.
 */
using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class BoardingTests
{
    [Fact]
    public void AFullCabinBoardsAndEmptiesWithoutAJamOrABump()
    {
        // Zero passengers stands for a full cabin, as the count after boarding shows.
        using var flight = new Flight(passengers: 0, new() { SuitcaseCount = 12 });
        flight.Board();
        Assert.Equal(SeatController.All.Count, flight.Passengers.Count);

        flight.WatchUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 240);
        Assert.All(SeatController.All, seat =>
        {
            Assert.True(seat.IsOccupied);
            // The passenger must end on the seat point itself; a millimetre is left for rounding
            // only.
            Assert.Equal(0, Vector3.Distance(seat.SeatPoint.Position, seat.SittingNpc!.Object.Position), 0.001f);
        });

        NpcSpawner.Instance.ReleaseNpc();
        flight.WatchUntil(() => flight.Passengers.All(passenger => !passenger.IsActive), seconds: 240);
        Assert.DoesNotContain(SeatController.All, seat => seat.IsOccupied);
    }

    [Fact]
    public void NobodyAppearsInSightOfTheDoorAndTheyComeThroughItOneByOne()
    {
        // The open door hides what lies beside it, and the bend what lies behind that.
        const float Hidden = 1.3f, Doorway = -1.8f;
        using var flight = new Flight(16, new() { SuitcaseCount = 5 });
        flight.PutPlayerAt(0.55f, 0.7f);
        var appeared = new List<NpcPassenger>();
        var entered = new List<float>();
        // Boarding is started without waiting for it, since it can only go on while the game is
        // stepped below, and the watch must see the very first guest appear.
        BoardAll().Forget();

        flight.Game.RunUntil(() =>
        {
            // Except leaves the guests not seen active before, so each is judged once, at the
            // place where they first appear.
            foreach (var guest in flight.Passengers.Where(guest => guest.IsActive).Except(appeared).ToList())
            {
                Assert.True(guest.Object.Position.Z > Hidden, $"{guest} appears at {guest.Object.Position}.");
                appeared.Add(guest);
            }
            // One time is added per check at most. Two guests crossing in the same step would be
            // recorded a step apart, and the tiny gap would fail the lower bound below.
            if (appeared.Count(guest => guest.Object.Position.X > Doorway) > entered.Count) entered.Add(Clock.Time);
            return entered.Count == 16;
        }, seconds: 40);

        Assert.InRange(entered[1] - entered[0], 3, 4.5f); // Whoever greets the first sees the second coming.
        // The first gap has its own, longer range above, so it is skipped here; sixteen entries
        // leave fourteen gaps to compare.
        Assert.All(entered.Skip(1).Zip(entered.Skip(2)), pair => Assert.InRange(pair.Second - pair.First, 1.3f, 2));

        // The passengers must all be spawned before they are told to move, hence the two awaits in
        // this order.
        static async Task BoardAll()
        {
            await LevelController.Instance.SpawnNpcAsync();
            await NpcSpawner.Instance.InvokeNpcMovement();
        }
    }

    [Fact]
    public void WhoeverTakesAWrongSeatGetsThereAndBackPastNobody()
    {
        using var flight = new Flight(passengers: 1);
        var plane = PlaneManager.Instance;
        // The loop ends one short of a full cabin because the seat at index boarded has to exist
        // as the spare one.
        for (var boarded = 20; boarded < SeatController.All.Count; boarded++)
        {
            // The order is drawn first, then closed up, then arranged within the rows; the later
            // steps work on what the earlier ones left in SpawnOrder.
            plane.PrepareSpawnOrder();
            plane.CloseUp(boarded);
            plane.FillRowsFromTheWindow(boarded);
            // With 20 boarded, indexes 0 to 19 are taken and index 20 is the spare seat that a
            // mistaken passenger would use.
            var (taken, spare) = (plane.SpawnOrder.Take(boarded), plane.SpawnOrder[boarded]);
            Assert.Equal(spare.SeatPoint, plane.GetUnusedSeat(boarded));
            Assert.DoesNotContain(taken, seat => SeatRows.Blocks(seat, spare));
        }
    }

    [Fact]
    public void TheShortestWayOutLeavesFirstAndEndsThreeMetresFromTheExit()
    {
        using var flight = Flight.Seated(6);
        // The way out is the distance to the aisle at X 0 plus the way forward, where a larger Z
        // is nearer the exit. A guest at X 1 and Z 2 scores -1 and goes before one at X 0.5 and Z
        // 1, who scores -0.5.
        var byDistance = flight.Passengers
            .OrderBy(passenger => MathF.Abs(passenger.Object.Position.X) - passenger.Object.Position.Z).ToList();

        NpcSpawner.Instance.ReleaseNpc();
        // The second call is deliberate: it must neither restart the exit nor change its pace.
        NpcSpawner.Instance.ReleaseNpc();
        // The first check falls at 0.4 seconds and the others 0.8 apart, so the six guests are
        // expected to start leaving by 0.4, 1.2, 2.0 and so on up to 4.4 seconds.
        flight.Game.Run(seconds: 0.4f);
        for (var standing = 1; standing <= byDistance.Count; standing++)
        {
            Assert.Equal(byDistance.Take(standing), byDistance.Where(passenger => passenger.IsLeavingPlane));
            flight.Game.Run(seconds: 0.8f);
        }

        flight.Game.RunUntil(() => flight.Passengers.All(passenger => !passenger.IsActive), seconds: 60);
        var exit = BridgeController.Instance.SpawnPoint.Position;
        // Passengers are deactivated where they stop, so the position still tells how near the
        // exit they came; the 0.05 below three metres allows for the last step.
        Assert.All(flight.Passengers,
            passenger => Assert.InRange(Vector3.Distance(passenger.Object.Position, exit), 2.95f, 3));
    }

    [Theory]
    [InlineData("arjun")]
    [InlineData("kofi")]
    public void WhoeverGetsUpAtTheWindowKeepsHeadAndTurbanUnderTheBins(string tall)
    {
        const float Lip = 1.1f, Underside = 1.6f;
        using var flight = Flight.Seated(6);
        var guest = flight.Passengers.MaxBy(passenger => MathF.Abs(passenger.Object.Position.X))!;
        var figure = guest.Object.Require<Figure>();
        figure.Body = Content.File<Engine.Picture.ModelFile>($"people/{tall}");
        // Only vertices whose lowest bone byte is the head are kept, which takes in whatever is
        // modelled onto the head. Their positions are in the model's rest pose and get moved with
        // the bone below.
        var head = figure.Body.Find("near")!.Mesh!.Parts.SelectMany(part => part.Vertices)
            .Where(vertex => (byte)vertex.Bones == (int)Bone.Head).Select(vertex => vertex.Position).ToList();

        NpcSpawner.Instance.ReleaseNpc();
        var highest = 0f;
        flight.Game.RunUntil(() =>
        {
            // The pose must be taken before the bone matrix is read, or the matrix would belong to
            // an earlier moment.
            figure.TakePose();
            // Vectors are multiplied from the left here, so the bone's matrix comes first and the
            // passenger's place in the world second.
            var toWorld = figure.Skin.Bones[(int)Bone.Head] * guest.Object.Matrix;
            foreach (var place in head.Select(point => Vector3.Transform(point, toWorld)))
                if (MathF.Abs(place.X) > Lip) highest = MathF.Max(highest, place.Y);
            return MathF.Abs(guest.Object.Position.X) < 0.5f;
        }, seconds: 20);
        // The lower bound matters too: highest starts at 0, so a guest who never raised the head
        // beyond the lip would pass a mere upper limit.
        Assert.InRange(highest, Underside - 0.1f, Underside);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(60)]
    public void ARepeatedBoardingStartsWithoutLeftovers(float secondsIntoTheFirst)
    {
        using var flight = new Flight(8, new() { SuitcaseCount = 3, PhoneCount = 2 });
        flight.Board();
        // The first boarding is dirtied on purpose: one guest is greeted, one is bid farewell and
        // one holds every prop. None of this may survive the next line-up.
        flight.Passengers[0].Interactable.Interact();
        flight.Passengers[1].Interactable.PrepareForFarewell();
        flight.Passengers[1].Interactable.Interact();
        flight.Game.Run(secondsIntoTheFirst);
        foreach (var prop in Enum.GetValues<Prop>())
            flight.Passengers[2].Props.Show(prop);

        flight.LineUp().Game.Run(seconds: 5);

        Assert.False(NpcSpawner.Instance.SitEveryone);
        Assert.DoesNotContain(SeatController.All, seat => seat.SittingNpc is not null);
        // Eight again, so the second boarding neither registers its passengers twice nor loses
        // any.
        Assert.Equal(8, ObjectManager.Instance.GetObjectCountOfType<NPCInteractable>());
        Assert.Equal(3, flight.Passengers.Count(passenger => passenger.HasBehavior(NpcBehavior.Suitcase)));
        Assert.All(flight.Passengers, passenger =>
        {
            Assert.True(passenger.Object.Position.X < -2);
            Assert.True(passenger.Props.IsEmpty);
            Assert.True(
                passenger is { IsSitting: false, WasGreetedThisBoarding: false, WasFarewelledThisBoarding: false });
            Assert.True(passenger.Interactable is { Enabled: true, InteractionText: EInteractionText.Greet });
        });
    }

    [Fact]
    public void ABoardingWithoutSeatsCountsAsSeated()
    {
        using var flight = new Flight(4);
        // With an empty seat list nobody will ever sit down, so SitEveryone has to be true at once
        // for those who wait on it.
        flight.Game.Await(NpcSpawner.Instance.SpawnNpcsAsync(4, BridgeController.Instance.SpawnPoint, []));
        Assert.True(NpcSpawner.Instance.SitEveryone);
    }

    [Fact]
    public void CelebritiesFlyPairAfterPair()
    {
        using var flight = new Flight(8);
        flight.Game.Data.SetCelebrityFlight(true);

        var pairs = Enumerable.Range(0, 4).Select(_ => flight.LineUp().Passengers.ToList()).ToList();

        // Three line-ups go through all the passengers in their stored order without repeating
        // one, and the fourth begins again with the first.
        Assert.Equal(NpcSpawner.Instance.GetAllNpcs(), pairs.Take(3).SelectMany(pair => pair));
        Assert.Equal(pairs[0], pairs[3]);
    }

    [Fact]
    public void PassengersOfOneBodyAreDressedDifferently()
    {
        using var flight = new Flight(passengers: 0).LineUp();
        var looks = flight.Passengers.Select(passenger => passenger.Object.Require<NpcBodyMaterialVariant>());
        // The key is body group and outfit together: two different bodies may wear the same
        // variant, two equal ones may not.
        Assert.Distinct(looks.Select(look => (look.AppearanceGroupKey, look.Worn)));
    }

    [Fact]
    public void InAFullCabinNobodySitsNearTheirTwinAndHardlyAnybodyBesideALookalike()
    {
        // Each string is a group of body names that resemble one another. Two names belong
        // together if the same string contains both.
        string[] lookalikes = ["ines mei", "lena rosa", "arjun omar", "hiro otto sven", "nadia priya yara"];
        using var flight = new Flight(passengers: 0);
        var besideOneAnother = 0;
        for (var boarding = 0; boarding < 10; boarding++)
        {
            var guests = flight.LineUp().Passengers
                .Select(guest => (Name: Path.GetFileName(guest.Object.Require<Figure>().Body.Name),
                    Seat: guest.SeatPoint!.Position)).ToList();
            Assert.Equal(SeatController.All.Count, guests.Select(guest => guest.Seat).Distinct().Count());
            // Comparing each guest only with those before them visits every pair once and nobody
            // with themselves.
            foreach (var (index, one) in guests.Index())
                foreach (var other in guests.Take(index))
                {
                    // The same body may come twice, but at least two metres apart along the cabin,
                    // whatever the distance across.
                    Assert.False(one.Name == other.Name && MathF.Abs(one.Seat.Z - other.Seat.Z) < 2, one.Name);
                    if (Vector3.Distance(one.Seat, other.Seat) < 1.4f
                        && lookalikes.Any(names => names.Contains(one.Name) && names.Contains(other.Name)))
                        besideOneAnother++;
                }
        }
        // Lookalikes side by side are tolerated, not forbidden: the limit is for all ten boardings
        // together, so one per boarding on average.
        Assert.InRange(besideOneAnother, 0, 10);
    }

    [Fact]
    public void InAWrongSeatTheBeltStaysOpenUntilThePassengerHasMoved()
    {
        using var flight = Flight.Seated(5, new() { WrongSeatCount = 3 }, new CorrectSeatPassengerTask());
        // Three wrong seats are asked for, yet exactly one passenger is expected to have one.
        var passenger = Assert.Single(flight.Passengers, passenger => passenger.RuntimeProfile.WrongSeat);
        var figure = passenger.Object.Require<Engine.Figures.Figure>();
        Assert.Same(passenger.WrongSeatPoint, passenger.Object.Parent);
        Assert.Equal((true, false, false), (passenger.IsInTask, passenger.IsFreeForTask, figure.WearsBelt));

        // The direct interaction chooses the warning first; Interact then carries it out, and the
        // passenger no longer counts as sitting right away.
        passenger.Interactable.BeginDirectInteraction(EInteractionText.Warn);
        passenger.Interactable.Interact();
        Assert.False(passenger.IsSitting);
        flight.Game.RunUntil(() => passenger.IsSitting, seconds: 30);
        // Sitting down and being settled are two moments: the belt is still open at the first, and
        // is closed with the passenger free 1.5 seconds later.
        Assert.False(figure.WearsBelt);

        flight.Game.Run(seconds: 1.5f);
        Assert.Same(passenger.SeatPoint, passenger.Object.Parent);
        Assert.Equal((true, true), (passenger.IsFreeForTask, figure.WearsBelt));
    }

    [Fact]
    public void WhoeverIsSentToAnotherSeatAnswersAtOnceGetsUpSoonAndNeverJumps()
    {
        using var flight = Flight.Seated(20, new() { WrongSeatCount = 1 }, new CorrectSeatPassengerTask());
        var guest = flight.Passengers.Single(passenger => passenger.WrongSeatPoint is not null);
        var figure = guest.Object.Require<Figure>();
        flight.PutPlayerAt(0, guest.Object.Position.Z + 0.6f);
        // The answer uses the talking state of the lost item scene, in the variant for the guest's
        // side of the aisle.
        var answering = PassengerStates.LostItemTalk.For(guest.IsLeftSideOfAisle);
        guest.Interactable.BeginDirectInteraction(EInteractionText.Warn);
        guest.Interactable.Interact();
        flight.Game.RunUntil(() => guest.Anim.IsBoundFor(answering), seconds: 0.2f);
        flight.Game.RunUntil(() => guest.Anim.IsBoundFor(PassengerStates.StandUp), seconds: 1.5f);

        var before = figure.PlaceOf(Bone.Head);
        flight.Game.RunUntil(() =>
        {
            figure.TakePose(); // Even where the player doesn't look.
            var head = figure.PlaceOf(Bone.Head);
            // The limit is for one step, since before moves along with the head. A walk of any
            // length passes, a jump of more than five centimetres does not.
            Assert.InRange(Vector3.Distance(before, head), 0, 0.05f);
            before = head;
            return guest.IsSitting;
        }, seconds: 20);
    }

    [Fact]
    public void WhoeverIsGettingUpWhenEverybodyIsSeatedAtOnceDoesNotGlideThroughTheRows()
    {
        using var flight = Flight.Seated(20, new() { WrongSeatCount = 1 }, new CorrectSeatPassengerTask());
        var guest = flight.Passengers.Single(passenger => passenger.WrongSeatPoint is not null);
        guest.Interactable.BeginDirectInteraction(EInteractionText.Warn);
        guest.Interactable.Interact();
        // The guest has to be caught in the middle of standing up, when a leftover movement could
        // still carry them off after being seated.
        flight.Game.RunUntil(() => guest.Anim.IsInState(PassengerStates.StandUp), seconds: 10);

        NpcSpawner.Instance.SeatEverybodyAtOnce();
        // The condition is the clock alone, so the watch lasts two seconds even though the guest
        // is seated at once; a late glide would show within them.
        var end = Clock.Time + 2;
        flight.WatchUntil(() => Clock.Time > end, seconds: 3);
        Assert.InRange(Ground.Distance(guest.SeatPoint!.Position, guest.Object.Position), 0, 0.1f);
    }

    [Fact]
    public void AVisitToTheLavatoryGoesThroughItsOpenDoorAndBackToTheSeat()
    {
        using var flight = Flight.Seated(1);
        var (passenger, toilet) = (flight.Passengers[0], World.First<ToiletController>()!);
        var seat = passenger.SeatPoint;

        PlaneManager.Instance.GoToToilet();
        flight.WatchUntil(HasSatDown, seconds: 20);
        // The time lets the door close behind the passenger before it is checked.
        flight.Game.Run(seconds: 3);
        Assert.Equal((true, false), (passenger.IsInToilet, toilet.IsDoorOpen));

        // Interacting with the occupied lavatory sends the passenger back to the seat.
        toilet.Interact();
        flight.WatchUntil(HasSatDown, seconds: 20);
        Assert.Equal((seat, true), (passenger.Object.Parent, passenger.IsFreeForTask));

        // Serves both ways, because a passenger counts as sitting in the lavatory as well as in
        // the seat. Along the way it also demands that nobody is within 0.2 metres of the
        // lavatory's position while the door is shut.
        bool HasSatDown()
        {
            var isInDoorway = Vector3.Distance(passenger.Object.Position.Flat(), toilet.Object.Position.Flat()) < 0.2f;
            Assert.True(toilet.IsDoorOpen || !isInDoorway);
            return passenger.IsSitting;
        }
    }

    [Fact]
    public void InACrowdedCabinNobodyClimbsOverANeighbourToChangeSeatsOrVisitTheLavatory()
    {
        using var flight = new Flight(50, new() { WrongSeatCount = 1 }, tasks: new CorrectSeatPassengerTask());
        flight.Board();
        flight.WatchUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 240);

        var mistaken = flight.Passengers.Single(passenger => passenger.WrongSeatPoint is not null);
        mistaken.Interactable.BeginDirectInteraction(EInteractionText.Warn);
        mistaken.Interactable.Interact();
        WatchUntilAllSit();
        // Each visit is finished before the next begins: the guest sits in the lavatory, is let
        // out and sits again, so there is one visitor at a time.
        for (var visit = 0; visit < 4; visit++)
        {
            PlaneManager.Instance.GoToToilet();
            WatchUntilAllSit();
            Assert.Single(flight.Passengers, passenger => passenger.IsInToilet);
            World.First<ToiletController>()!.Interact();
            WatchUntilAllSit();
        }

        void WatchUntilAllSit() =>
            flight.WatchUntil(() => flight.Passengers.All(passenger => passenger.IsSitting), seconds: 40);
    }

    [Fact]
    public void TheMandatorySeatsOfTheCabinAreFilledBeforeAnyOther()
    {
        using var flight = new Flight(passengers: 1);
        var plane = PlaneManager.Instance;
        // The order differs between boardings, so one good draw would prove little. CloseUp and
        // FillRowsFromTheWindow rearrange it and must not swap a mandatory seat out of the first
        // MandatoryCount places.
        for (var boarding = 0; boarding < 10; boarding++)
        {
            plane.PrepareSpawnOrder();
            plane.CloseUp(plane.MandatoryCount);
            plane.FillRowsFromTheWindow(plane.MandatoryCount);
            Assert.All(plane.SpawnOrder.Take(plane.MandatoryCount), seat => Assert.True(seat.IsMandatory));
        }
    }

    [Fact]
    public void GuestsSitTogetherFromTheFrontOnYetNoTwoFlightsAreAlike()
    {
        using var flight = new Flight(37, new() { WrongSeatCount = 1 }, tasks: new CorrectSeatPassengerTask());
        var front = SeatController.All.Select(seat => seat.SeatPoint).OrderByDescending(seat => seat.Position.Z).Take(24)
            .ToHashSet();
        // SeatPoint is the passenger's own seat, so the one sitting wrongly does not disturb the
        // count. What remains are the seats taken behind the front 24.
        var loose = Enumerable.Range(0, 5)
            .Select(_ => flight.LineUp().Passengers.Select(passenger => passenger.SeatPoint!).Except(front).ToHashSet())
            .ToList();
        // With 37 guests on different seats, just 13 outside the front means that all 24 front
        // seats are taken.
        Assert.All(loose, seats => Assert.Equal(37 - front.Count, seats.Count));
        // The comparer looks at the contents of the sets; without it they would differ by
        // reference and the check could not fail.
        Assert.Distinct(loose, HashSet<SceneObject>.CreateSetComparer());
    }

    [Fact]
    public void APassengerWaitsForThePlayerInTheAisleAndThenSqueezesPast()
    {
        using var flight = new Flight(3);
        flight.Board();
        flight.PutPlayerAt(0, -0.9f);

        flight.Game.RunUntil(() =>
        {
            var player = flight.Player.Object.Position.Flat();
            // The player may be nudged along the aisle, but by no more than 0.3 metres from where
            // she was put.
            Assert.InRange(player.Z, -1.2f, -0.6f);
            Assert.All(flight.Passengers, one => Assert.True(Vector3.Distance(one.Object.Position, player) > 0.21f));
            var eyes = Engine.Picture.Camera.Main!.Object.Position;
            var adults = flight.Passengers.Where(one => !one.IsChild).Select(one => one.Object.Require<Figure>());
            // Adults' heads keep clear of the camera; children are left out because they pass
            // below it. The 99 merely leaves the range open upwards.
            Assert.All(adults, one => Assert.InRange(Ground.Distance(one.PlaceOf(Bone.Head), eyes), 0.36f, 99));
            return NpcSpawner.Instance.SitEveryone;
        }, seconds: 60);
    }

    [Fact]
    public void AChildPassesBelowThePlayersEyesAndTheyStayWhereTheyAre()
    {
        using var flight = new Flight(30);
        flight.Board();
        flight.PutPlayerAt(0, -0.9f);

        var eyes = Engine.Picture.Camera.Main!.Object;
        // Waits for a moment when the only walker within 0.9 metres is a child who is also within
        // 0.3, so no adult can be the reason for the eyes to move.
        flight.Game.RunUntil(
            () => WalkersWithin(0.9f) is [{ IsChild: true }] && WalkersWithin(0.3f).Count == 1, seconds: 160);
        // The camera's local position is its offset from the place on the player's body, so zero
        // means that the eyes have not dodged.
        Assert.Equal(Vector3.Zero, eyes.LocalPosition);

        List<NpcPassenger> WalkersWithin(float metres) => [.. flight.Passengers.Where(one =>
            !one.IsSitting && Ground.Distance(one.Object.Position, flight.Player.Object.Position) < metres)];
    }

    [Fact]
    public void SeatedPassengersIdleInSeveralWays()
    {
        using var flight = Flight.Seated(12);
        // Three seconds get everybody past the movement of sitting down, which would otherwise
        // count as a way of idling.
        flight.Game.Run(seconds: 3);
        var states = flight.Passengers.Select(passenger => passenger.Anim.Animator.Current().Id.ToString()).ToList();
        Assert.All(states, state => Assert.NotEqual("SitDown", state));
        Assert.True(states.Distinct().Count() > 1);
    }
}
