/*
 * Covers the path of a model from imported file to drawn mesh: mirroring, winding, triangle order,
 * cloning, material checks and texture encoding. Geometry is tested by computing on vertices and
 * bounds, so no picture is rendered or compared. Tests that spawn or load something open a host of
 * their own, while the purely computing ones do without.
 */
using Engine.Picture;

namespace Tests.Picture;

public class ModelTests
{
    [Fact]
    public void ImportMirrorsPlacesAndWaysOfMovingParts()
    {
        using var host = new TestHost();
        var module = Model.Spawn(Content.File<ModelFile>("cabin/cabin_middle")).Object;

        foreach (var (name, side) in new[] { ("bin_left", -1), ("bin_right", 1) })
        {
            var lid = module.FindDeep(name)!;
            var shut = Drawn.BoundsOf(lid).Center;
            lid.Require<ModelPart>().MoveTo(1);
            var open = Drawn.BoundsOf(lid).Center;

            // The sign of X proves that left stayed left; opening must then lift the lid and bring
            // it nearer the middle, which a mirrored place with an unmirrored movement would fail.
            Assert.Equal(side, MathF.Sign(shut.X));
            Assert.True(open.Y > shut.Y && MathF.Abs(open.X) < MathF.Abs(shut.X), $"{name} opens to {open}");
        }
    }

    [Fact]
    public void SolidsAreWoundLikeImportedMeshes()
    {
        using var host = new TestHost();
        var imported = Content.File<ModelFile>("places/mug").Nodes[0].Mesh!;

        foreach (var mesh in new[] { imported, Solids.Quad, Solids.Box, Solids.Sphere, Solids.Cylinder, Solids.Ring })
        {
            var part = mesh.Parts[0];
            var facings = part.Indices.Select(index => part.Vertices[index]).Chunk(3).Select(corners => Vector3.Dot(
                Vector3.Cross(corners[1].Position - corners[0].Position, corners[2].Position - corners[0].Position),
                corners[0].Normal));
            // A well wound triangle has its cross product pointing against its normal, so positive
            // values count as wrong. One in fifty is tolerated, but integer division leaves no
            // allowance below 50 triangles: the quad's 2 / 50 is 0.
            Assert.True(facings.Count(facing => facing > 1e-7f) <= facings.Count() / 50);
        }
    }

    [Fact]
    public void WhatLiesInFrontIsDrawnFirstAndNoTriangleIsLostOrTurned()
    {
        // Three sheets that face -z, like a wall, a picture on it and a lamp before both.
        var quad = Solids.Quad.Parts[0];
        float[] depths = [2, 0, 1];
        var sheets = new MeshPart(
            [.. depths.SelectMany(z => quad.Vertices.Select(at => at with { Position = at.Position with { Z = z } }))],
            [.. depths.SelectMany((_, sheet) => quad.Indices.Select(index => (ushort)(index + 4 * sheet)))],
            Paint.Plain);

        var improved = TriangleOrder.Improve(sheets);

        Assert.Equal([0, 0, 1, 1, 2, 2], Triangles(improved).Select(corners => corners.Item1.Z));
        // Sets ignore the order of triangles but each tuple keeps its corner order, so a flipped
        // triangle fails here. A repeated one would vanish in the set, but the six depths above
        // exclude it.
        Assert.Equal(Triangles(sheets).ToHashSet(), Triangles(improved).ToHashSet());

        static IEnumerable<(Vector3, Vector3, Vector3)> Triangles(MeshPart part) => part.Indices
            .Select(index => part.Vertices[index].Position).Chunk(3).Select(three => (three[0], three[1], three[2]));
    }

    [Fact]
    public void ACloneKeepsItsMeshesAndGetsMaterialsOfItsOwn()
    {
        using var host = new TestHost();
        var first = Model.Spawn(Content.File<ModelFile>("places/mug")).Object;
        var worn = first.GetInChildren<MeshRenderer>()!;
        var own = worn.Materials[0] = new Material();
        var copy = Assert.Single(first.Clone(null).AllInChildren<MeshRenderer>());
        Assert.Same(worn.Mesh, copy.Mesh);
        // The clone starts with the same Material instance in a separate list of slots, which is
        // why emptying its slot leaves the first model painted.
        Assert.Same(own, copy.Materials[0]);

        copy.Materials[0] = null;

        Assert.Same(own, worn.Materials[0]);
    }

    [Fact]
    public void RepaintingWhatTheChosenNodeDoesNotHaveIsReported()
    {
        using var host = new TestHost(("Wing.scene.json", """
            { "Engines": { "Model": { "file": "places/aircraft", "node": "engines",
              "materials": { "engines": {}, "tail": {} } } } }
            """));
        var problems = new List<Problem>();

        host.Load("Wing").Find("Engines")!.Require<Model>().Check(new Problems(problems.Add));

        Assert.Contains("\"tail\"", Assert.Single(problems).Message);
    }

    [Fact]
    public void ATextureSurvivesBeingWrittenAndRead()
    {
        var picture = Texture.Painted(5, 3, place => new Vector4(place, 0.25f, 0.5f));

        // PNG is lossless, so pixels must match exactly; JPEG is lossy, so only the size is
        // compared. Unequal sides reveal swapped dimensions.
        Assert.Equal(picture.Pixels, Texture.Decode(picture.ToPng()).Pixels);
        Assert.Equal((5, 3), (Texture.Decode(picture.ToJpg()).Width, Texture.Decode(picture.ToJpg()).Height));
    }
}
