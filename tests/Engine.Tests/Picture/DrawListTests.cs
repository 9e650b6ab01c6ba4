/*
 * Checks what a DrawList holds after the Stage has collected the scene for a camera: which meshes,
 * how many copies, in which batches and in what order. Tests move, hide or add objects, fill a
 * list and look for a mesh part among the batches, since the part tells which level of detail was
 * chosen. Fill does this directly, while DetailControl.Fill also applies a quality recipe. Some
 * tests fill the same list repeatedly, because it remembers earlier choices between fills.
 */
using Engine.Picture;

namespace Tests.Picture;

public sealed class DrawListTests : IDisposable
{
    /// <summary>
    /// The eye stands at z = 0 and looks along z. Near is close enough for the full seat, Far and
    /// Further get the lighter one, and Behind is out of view. The two panes are half transparent,
    /// at z = 3 and z = 6.
    /// </summary>
    readonly TestHost host = new(("Rows.scene.json", """
        {
          "Managers": { "ObjectManager": {}, "LuggageLidManager": {} },
          "Eye": { "position": [0, 1, 0], "Camera": {} },
          "Near": { "position": [0, 0, 2], "Model": { "file": "cabin/seat", "far": "cabin/seat_far" } },
          "Far": { "position": [0, 0, 9], "Model": { "file": "cabin/seat",
            "far": "cabin/seat_far", "slightParts": ["tray"] } },
          "Further": { "position": [1, 0, 12], "Model": { "file": "cabin/seat",
            "far": "cabin/seat_far", "lightTile": [0.5, 0] } },
          "Behind": { "position": [0, 0, -9], "Model": { "file": "cabin/seat", "far": "cabin/seat_far" } },
          "Meal": { "position": [0, 1, 0.5], "active": false, "Model": { "file": "places/meal_hot_close",
            "far": "places/meal_hot", "isCloseUp": true } },
          "Pane": { "position": [0, 1, 3], "Primitive": { "opacity": 0.5 } },
          "FarPane": { "position": [0, 1, 6], "Primitive": { "opacity": 0.5 } }
        }
        """));

    public DrawListTests() => host.Load("Rows");

    /// <summary>
    /// Finding this part in a list shows that a seat was drawn with its lighter model.
    /// </summary>
    static MeshPart FarSeat =>
        Content.File<ModelFile>("cabin/seat_far").Nodes.First(n => n.Mesh is not null).Mesh!.Parts[0];

    static SceneObject Named(string name) => World.All<Model>().Single(model => model.Object.Name == name).Object;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Begin has to come before Collect, as it sets the view to judge by and starts the list
    /// afresh. The same list can therefore be filled again and again.
    /// </summary>
    static DrawList Fill(DrawList list)
    {
        var camera = Camera.Main!;
        list.Begin(camera.View, camera.View.ViewProjection(16 / 9f));
        World.Local<Stage>().Collect(camera, list);
        return list;
    }

    /// <summary>
    /// A batch draws Count copies whose instances lie together from First on, so all batches with
    /// the part are unrolled into single copies.
    /// </summary>
    static Instance[] CopiesOf(MeshPart part, DrawList list) => [.. list.Batches.ToArray()
        .Where(batch => batch.Style.Part == part)
        .SelectMany(batch => list.Instances.Slice(batch.First, batch.Count).ToArray())];

    [Theory]
    [InlineData(0.15f, false)]
    [InlineData(0.45f, true)]
    public void ABodyIsNotSeenFromWithin(float ahead, bool isDrawn)
    {
        // The eye is at height 1 and so 1.6 above the person's origin. At 0.15 ahead it would look
        // out from inside the body.
        var person = new SceneObject("Person") { Position = new(0, -0.6f, ahead) };
        var body = person.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
        var part = body!.Find("near")!.Mesh!.Parts[0];
        var batches = Fill(new DrawList(Purpose.Picture)).Batches.ToArray();
        Assert.Equal(isDrawn, batches.Any(batch => batch.Style.Part == part));
    }

    [Fact]
    public void NothingButEyesLidsBrowsAndMouthsIsLeftOutOfAHeadThatIsTurnedAway()
    {
        // The person faces along z like the eye, so the eye sees the back of the head.
        var body = new SceneObject("Person") { Position = new(0.3f, -0.6f, 2) }.Add<SkinnedMesh>();
        body.Body = Content.File<ModelFile>("people/amara");
        var names = body.Body!.Skin!.Names;
        var list = new DrawList(Purpose.Picture);

        var fromBehind = BonesThatAloneMoveACorner();
        // Turns the head by one radian, so that part of the face comes into view.
        body.Bones[Array.IndexOf(names, "head")] = Matrix4x4.CreateRotationY(1);
        var fromTheSide = BonesThatAloneMoveACorner();

        // Except leaves the bones that show up only from the side. Both sides follow the order of
        // the bone names, so the sequences can be compared directly.
        Assert.Equal(
            names.Where(name => name.StartsWith("eye") || name.Contains("Lid") || name.StartsWith("brow")
                || name.StartsWith("mouth")),
            fromTheSide.Except(fromBehind));

        string[] BonesThatAloneMoveACorner()
        {
            // The style names a range of the part's indices, and this range is what shrinks when
            // the face is left out.
            var style = Fill(list).Batches.ToArray().Select(batch => batch.Style).First(style => style.Body == body);
            // The lowest byte of Weights is the share of the first bone. At 255 the corner follows
            // that bone alone, so it can be assigned to one name.
            var corners = style.Part.Indices.AsSpan(style.Indices.First, style.Indices.Count).ToArray()
                .Select(index => style.Part.Vertices[index]).Where(corner => (byte)corner.Weights == 255);
            return [.. corners.Select(corner => (byte)corner.Bones).Distinct().Order().Select(bone => names[bone])];
        }
    }

    [Theory]
    [InlineData(0.06f, true)]
    [InlineData(0.01f, false)]
    public void HoweverCrowdedAViewIsOnlySpecksAreLeftOut(float size, bool isSeen)
    {
        var (list, view) = (new DrawList(Purpose.Picture), Camera.Main!.View);
        // The high detail value stands for a crowded view. At two metres a box of 0.06 must still
        // be seen and one of 0.01 may go.
        list.Begin(view, view.ViewProjection(16 / 9f), detail: 0.06f);
        Assert.Equal(isSeen, list.Sees(Bounds.Around(Camera.Main.Object.ToWorld(new(0, 0, 2)), new(size))));
    }

    [Fact]
    public void InACrowdWhoeverIsCloseIsWholeAndASwayingHeadDoesNotChangeThat()
    {
        var body = new SceneObject("Person").Add<SkinnedMesh>();
        body.Body = Content.File<ModelFile>("people/amara");
        // The one list is used for all six distances, because the level chosen last affects the
        // next choice.
        var list = new DrawList(Purpose.Picture) { IsMainView = true };

        // At 2.25 the answer depends on the past: far when coming from 2.5, middle when coming
        // from 2.15. This gap between the two limits keeps a swaying head from switching back and
        // forth.
        Assert.Equal(
            ["far", "far", "middle", "middle", "far", "far"],
            new[] { 2.5f, 2.25f, 2.15f, 2.25f, 2.5f, 2.25f }.Select(NodeShownAt));

        string NodeShownAt(float distance)
        {
            var camera = Camera.Main!;
            // Moves the body by what its head lacks to the wanted place, so that the distance
            // holds for the head and not for the feet.
            body.Object.Position += camera.Object.Position + camera.Object.Forward * distance - body.PlaceOfHead;
            list.Begin(camera.View, camera.View.ViewProjection(16 / 9f), detail: 0.2f);
            World.Local<Stage>().Collect(camera, list);
            var shown = list.Batches.ToArray().First(batch => batch.Style.Body == body).Style.Part;
            // Translates the part drawn back into the name of the node that owns it.
            return body.Body.Nodes.Single(node => node.Mesh?.Parts.Contains(shown) == true).Name;
        }
    }

    /// <summary>
    /// At high quality the close-up holds at 4.5 metres and has given way to the middle mesh at 6.
    /// The lower qualities stay with the near mesh even right before the eye.
    /// </summary>
    [Theory]
    [InlineData(Quality.High, 1, "close")]
    [InlineData(Quality.High, 4.5f, "close")]
    [InlineData(Quality.High, 6, "middle")]
    [InlineData(Quality.Medium, 1, "near")]
    [InlineData(Quality.Lowest, 0.6f, "near")]
    public void OnlyTheBestQualityShowsTheNearestPeopleInCloseUp(Quality quality, float ahead, string node)
    {
        var person = new SceneObject("Person") { Position = new(0, 0, ahead) };
        var body = person.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
        var list = new DrawList(Purpose.Picture);

        new DetailControl().Fill(list, Camera.Main!, 16 / 9f, QualityRecipe.Of(quality));

        Assert.Single(CopiesOf(body!.Find(node)!.Mesh!.Parts[0], list));
    }

    [Theory]
    [InlineData(Quality.High, "places/meal_hot_close")]
    [InlineData(Quality.Medium, "places/meal_hot")]
    public void OnlyTheBestQualityShowsTheFineModelOfAThingBeforeTheEyes(Quality quality, string file)
    {
        // The meal is inactive in the scene, so it has to be looked for among inactive models too.
        World.All<Model>(includeInactive: true).Single(model => model.Object.Name == "Meal").Object.SetActive(true);
        var list = new DrawList(Purpose.Picture);

        new DetailControl().Fill(list, Camera.Main!, 16 / 9f, QualityRecipe.Of(quality));

        Assert.Single(CopiesOf(Content.File<ModelFile>(file).MeshNodes[0].Mesh!.Parts[0], list));
    }

    [Fact]
    public void NinePeopleAreShownInCloseUpAndWhoeverJoinsThemChangesSoftly()
    {
        var people = Enumerable.Range(0, 10).Select(i =>
        {
            // The people stand from 2 to 4.7 metres deep, 0.3 apart and alternating left and
            // right, so number 9 is the farthest and the one left out.
            var person = new SceneObject("Person") { Position = new(i % 2 - 0.5f, 0, 2 + 0.3f * i) };
            person.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
            return person;
        }).ToList();
        var (detail, list) = (new DetailControl(), new DrawList(Purpose.Picture));
        Assert.Equal(("012345678", ""), NextFrame());

        // Both the tenth one and whoever gives way are drawn twice for a moment.
        people[9].Position = new(0, 0, 1.5f);
        // Number 9 is now the nearest and takes the place of 8. Both have a see-through copy while
        // they change, and 8 also keeps its solid one until the change is over.
        Assert.Equal(("012345678", "89"), NextFrame());
        for (var i = 0; i < 15; i++) NextFrame();
        Assert.Equal(("012345679", ""), NextFrame());

        (string InCloseUp, string Changing) NextFrame()
        {
            // The world's time has to move on before each fill, or the change would not progress.
            host.Step();
            detail.Fill(list, Camera.Main!, 16 / 9f, QualityRecipe.Of(Quality.High));
            var styles = list.Batches.ToArray().Select(batch => batch.Style).Where(style => style.Body is not null);
            var closeUp = Content.File<ModelFile>("people/amara").Find("close")!.Mesh!.Parts[0];
            return (Numbers(style => style.Blend == Blend.Solid && style.Part == closeUp),
                Numbers(style => style.Blend == Blend.Clear));

            // Writes people as their sorted list numbers, so "89" means persons 8 and 9.
            string Numbers(Func<Style, bool> are) =>
                string.Concat(styles.Where(are).Select(style => people.IndexOf(style.Body!.Object)).Order());
        }
    }

    [Fact]
    public void FarSeatsShareOneCallKeepTheirLightAndThoseBehindAreLeftOut()
    {
        var list = Fill(new DrawList(Purpose.Picture));

        // Far and Further share a batch although their light differs, because the light tile
        // travels with each copy: 0 for Far and 0.5 for Further.
        Assert.Single(list.Batches.ToArray(), batch => batch.Style.Part == FarSeat);
        Assert.Equal([0, 0.5f], CopiesOf(FarSeat, list).Select(copy => copy.Extras.X));
    }

    [Fact]
    public void UntilAFinerMeshIsReadyACoarserOneIsDrawnAndNothingIsMissing()
    {
        var body = new SceneObject("Person") { Position = new(0.5f, 0, 2) }.Add<SkinnedMesh>();
        body.Body = Content.File<ModelFile>("people/amara");
        var isReady = false;
        // The function reads the variable at each call, so changing isReady later changes the
        // answer for this same list.
        var list = new DrawList(Purpose.Picture) { TrySend = _ => isReady };

        // The first seat is near; all three in view are drawn as from afar, and so is the person.
        Assert.Equal(3, CopiesOf(FarSeat, Fill(list)).Length);
        Assert.Single(CopiesOf(body.Body.Find("far")!.Mesh!.Parts[0], list));

        // Within reach of the eye nothing waits.
        Camera.Main!.Object.Position = new(0, 1, 1);
        Assert.Equal(2, CopiesOf(FarSeat, Fill(list)).Length);

        isReady = true;
        Camera.Main.Object.Position = new(0, 1, 0);
        // Near has its full model again, which leaves Far and Further with the lighter one.
        Assert.Equal(2, CopiesOf(FarSeat, Fill(list)).Length);
        Assert.Single(CopiesOf(body.Body.Find("near")!.Mesh!.Parts[0], list));

        // What was ready once stays: it is on the card.
        isReady = false;
        Assert.Equal(2, CopiesOf(FarSeat, Fill(list)).Length);

        // Nobody waits for the finest mesh as a doll.
        var close = body.Body.Find("close")!.Mesh!.Parts;
        // Refuses only the close-up mesh. The person must then fall back to near, the next coarser
        // one, and not to far.
        list = new DrawList(Purpose.Picture) { TrySend = part => !close.Contains(part), TakesCloseUps = true };
        Assert.Single(CopiesOf(body.Body.Find("near")!.Mesh!.Parts[0], Fill(list)));

        // Nor does the one whom all look at ever become one.
        (body.Object.Position, body.StaysFine) = (new(0.5f, 0, 9), true);
        Assert.Single(CopiesOf(body.Body.Find("near")!.Mesh!.Parts[0], Fill(list)));
    }

    /// <summary>
    /// The tray is listed among Far's slight parts, so it is drawn by itself and both seats keep
    /// the lighter model. The back is not, so moving it gives Far its full model and leaves only
    /// Further with the light one.
    /// </summary>
    [Theory]
    [InlineData("tray", 0, 2)]
    [InlineData("tray", 1, 2)]
    [InlineData("back", 1, 1)]
    public void SlightAndMovedPartsAreSeenFromAfarAndSlightOnesLeaveTheLighterModelInUse(
        string name, float share, int lighterSeats)
    {
        var part = Named("Far").FindDeep(name)!;
        part.Require<ModelPart>().MoveTo(share);

        var list = Fill(new DrawList(Purpose.Picture));

        Assert.Equal(lighterSeats, CopiesOf(FarSeat, list).Length);
        // Near's tray rests and is drawn with its joined mesh, so it adds no copy here.
        Assert.Single(CopiesOf(part.Require<MeshRenderer>().Mesh!.Parts[0], list));
    }

    [Fact]
    public void WhatLiesInABinIsDrawnOnlyWhileItsLidIsOpen()
    {
        var module = Content.Template("CabinModule").Spawn(Named("Far"));
        var mug = Model.Spawn(Content.File<ModelFile>("places/mug"), module.FindDeep("bag_left_2")).File;

        // The lid is closed again at the end, to show that the mug disappears once more and was
        // not merely late to appear.
        foreach (var (share, copies) in new[] { (0, 0), (0.02f, 1), (0, 0) })
        {
            module.FindDeep("bin_left")!.Require<ModelPart>().MoveTo(share);
            Assert.Equal(copies, CopiesOf(mug.Nodes[0].Mesh!.Parts[0], Fill(new DrawList(Purpose.Picture))).Length);
        }
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("moved")]
    [InlineData("tinted")]
    [InlineData("hidden")]
    [InlineData("destroyed")]
    public void RestingNodesShareCallsAndAChangedOneIsDrawnByItself(string change)
    {
        var seat = Named("Near");
        // Leaves the one seat as the only model or primitive, so that batches can be counted
        // exactly. The list is copied first, since switching objects off changes what World.All
        // finds.
        foreach (var other in World.All<Drawn>().Where(one => one is Model or Primitive && one.Object != seat).ToList())
            other.Object.SetActive(false);
        var tray = seat.FindDeep("tray")!.Require<MeshRenderer>();
        var trayPart = tray.Mesh!.Parts.Single();
        // The number of indices in the whole seat, against which the sum at the end is compared.
        var all = seat.Require<Model>().File.Nodes.SelectMany(node => node.Mesh?.Parts ?? [])
            .Sum(part => part.Indices.Length);
        if (change == "moved") tray.Object.Require<ModelPart>().MoveTo(0.05f);
        if (change == "tinted") tray.Tint = new Color(1, 0, 0, 1);
        if (change == "hidden") tray.Object.SetActive(false);
        if (change == "destroyed") tray.Object.Destroy();
        // A destroyed object goes at the end of the frame, so the frame has to pass before the
        // list is filled.
        host.Step();

        var list = Fill(new DrawList(Purpose.Picture));

        var (isAlone, isGone) = (change is "moved" or "tinted", change is "hidden" or "destroyed");
        Assert.Equal(isAlone ? 1 : 0, CopiesOf(trayPart, list).Length);
        var paints = seat.Require<Model>().File.Joined.Length;
        // At rest there is one batch for each joined mesh. Taking the tray out splits its mesh
        // into the ranges before and after it, which adds one batch, and a tray drawn by itself
        // adds another.
        Assert.Equal(paints + (isAlone ? 2 : isGone ? 1 : 0), list.Batches.Length);
        // The sum shows that nothing is missing or drawn twice, however the batches are split.
        Assert.Equal(
            all - (isGone ? trayPart.Indices.Length : 0),
            list.Batches.ToArray().Sum(batch => batch.Count * batch.Style.Indices.Count));
    }

    [Fact]
    public void ClearThingsComeLastFromFarToNearAndWhatIsHeldGoesOverThemAll()
    {
        var list = Fill(new DrawList(Purpose.Picture));

        Assert.All(list.Batches[list.SolidBatches..].ToArray(), batch => Assert.Equal(Blend.Clear, batch.Style.Blend));
        // Z.W holds the z position of a copy, so the pane at 6 is drawn before the one at 3.
        Assert.Equal([6f, 3f], list.Instances[^2..].ToArray().Select(copy => copy.Z.W));

        // As foreground, the farther pane moves to the very end and is drawn over the nearer one.
        World.All<Primitive>().Single(pane => pane.Object.Name == "FarPane").Object.Add<Foreground>();
        Assert.Equal([3f, 6f], Fill(list).Instances[^2..].ToArray().Select(copy => copy.Z.W));
    }

    [Fact]
    public void OnlyTheStripsOfAShadowMapInWhichSomethingHasMovedAreStale()
    {
        var (list, near) = (new DrawList(Purpose.Shadow), Named("Near"));
        // Nothing has been drawn yet, so the first fill reports the whole map as stale.
        Assert.Equal([(0, ShadowStrips.Count)], Stale());
        // Off and on again without a frame or a fill in between leaves the picture as it was, so
        // no strip may be redrawn.
        near.SetActive(false);
        near.SetActive(true);
        Assert.Empty(Stale());

        // Ranges include their first strip and exclude their end. The middle of the map is the
        // start of strip 8, so z = 9 falls into strip 8 + 9 / 2, rounded down to 12.
        Named("Far").FindDeep("tray")!.Require<ModelPart>().MoveTo(1);
        Assert.Equal([(12, 13)], Stale());

        // Both places are stale: the old one around z = 2, which touches strips 8 and 9, and the
        // new one at z = -3 in strip 6.
        near.Position = new Vector3(0, 0, -3);
        Assert.Equal([(6, 7), (8, 10)], Stale());

        var reader = new SceneObject("Reader");
        // People, and what they hold, are drawn into the map but do not make its strips stale. The
        // batch looked for below is the book: it counts as of people but has no body.
        reader.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
        Model.Spawn(Content.File<ModelFile>("places/book"), reader);
        Assert.Empty(Stale());
        Assert.Contains(list.Batches.ToArray(), batch => batch.Style is { IsOfPeople: true, Body: null });

        // The sun looks along x, and a strip is two metres of z.
        List<(int, int)> Stale()
        {
            // The scale of 1 / 16 makes the map reach 16 metres to each side of the middle.
            list.Begin(Camera.Main!.View, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateScale(1 / 16f));
            World.Local<Stage>().Collect(Camera.Main, list);
            var stale = new List<(int, int)>();
            while (list.Strips.TryTakeStale(out var first, out var end)) stale.Add((first, end));
            return stale;
        }
    }

    [Fact]
    public void FillingAgainAllocatesNothing()
    {
        new SceneObject("Person") { Position = new(0.5f, 0, 2) }.Add<SkinnedMesh>().Body =
            Content.File<ModelFile>("people/amara");
        var (detail, list) = (new DetailControl(), new DrawList(Purpose.Picture));
        // The first fills let buffers grow to the size they need, so that the measured one finds
        // them ready.
        for (var i = 0; i < 3; i++) detail.Fill(list, Camera.Main!, 16 / 9f, QualityRecipe.Of(Quality.High));
        // Counts this thread's allocations only. Anything that allocates between the two readings,
        // even in the test itself, would make it fail.
        var before = GC.GetAllocatedBytesForCurrentThread();

        detail.Fill(list, Camera.Main!, 16 / 9f, QualityRecipe.Of(Quality.High));

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void OnlyTheRoomThatTheEyeIsInCountsAsAroundIt()
    {
        // Three cabin pieces in a row, 1.6 apart, with the eye in the first one at z = 0.
        foreach (var z in new[] { 0, 1.6f, 3.2f })
            Model.Spawn(Content.File<ModelFile>("cabin/cabin_middle")).Object.Position = new Vector3(0, 0, z);

        var list = Fill(new DrawList(Purpose.Picture));

        var around = list.Batches.ToArray().Where(batch => batch.Style.IsAroundEye).ToList();
        // Assert.All passes on an empty list, so this makes sure that there is something to check.
        Assert.NotEmpty(around);
        // One copy at z = 0 means that the pieces at 1.6 and 3.2 are not counted as around the
        // eye, although they use the same meshes.
        Assert.All(around, batch => Assert.Equal((1, 0), (batch.Count, list.Instances[batch.First].Z.W)));
    }
}
