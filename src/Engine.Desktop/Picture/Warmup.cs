using Engine.Desktop.Interface;
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// Compiles every shader ahead: as far as <see cref="Stage.WarmShare"/> asks, the rest when the loading screen goes,
/// and those of another quality when it is chosen. Each is also drawn with, and in every way that play can, because
/// drivers finish their work only then.
/// </summary>
sealed class Warmup(
    Card card, ShadowPass shadows, SurfacePass surfaces, FinishPass finish, OutlinePass outlines, Target scene)
{
    /// <summary>Some drivers compile anew for each side of a texture that is a power of two.</summary>
    static readonly (int Width, int Height)[] AllShapes = [(3, 3), (4, 4), (4, 3), (3, 4)];

    readonly Stage stage = World.Local<Stage>();
    readonly List<Action> steps = [];
    readonly HashSet<Quality> plannedQualities = [];
    readonly HashSet<(Features, Blend)> plannedSurfaces = [];
    Shot shot;
    float share;
    int taken;
    bool wasHidden, isSceneNew;

    /// <summary>Asked once in every frame of play: whether there is something to catch up on.</summary>
    public bool CheckIfDue()
    {
        isSceneNew |= wasHidden && !Scenes.AreHidden;
        wasHidden = Scenes.AreHidden;
        share = isSceneNew ? 1 : MathF.Max(share, stage.WarmShare);
        if (share > 0) Plan();
        return isSceneNew || taken < share * steps.Count;
    }

    /// <summary>Does it. That scribbles on the scene's target and the window, so a frame must follow.</summary>
    public void CatchUp(in Shot present)
    {
        shot = present;
        card.Shaders.AreAllCompiled = false;
        shadows.Draw(shot);
        while (taken < share * steps.Count) Take(steps[taken++]);
        if (isSceneNew)
        {
            Take(DrawAllOnStage);
            card.DropIdleMeshes();
        }
        isSceneNew = false;
        card.Shaders.AreAllCompiled = taken == steps.Count;
    }

    static IEnumerable<Texture> Specimens((int Width, int Height)[] shapes, bool hasSmallerVersions = true) =>
        shapes.Select(shape => new Texture(shape.Width, shape.Height, new byte[shape.Width * shape.Height * 4])
        {
            HasSmallerVersions = hasSmallerVersions,
        });

    /// <summary>Every shape for what is common; lit pictures are few, and costly to compile for.</summary>
    static IEnumerable<Texture> SpecimensFor(Features features) =>
        (features & ~(Features.Fast | Features.Lamps | Features.Outdoors)) switch
        {
            Features.Baked => Specimens(AllShapes, hasSmallerVersions: false),
            Features.Unlit | Features.Textured => Specimens(AllShapes),
            Features.Textured or (Features.Textured | Features.Clear) => Specimens(AllShapes[..2]),
            _ => Specimens(AllShapes[..1]),
        };

    /// <summary>Also what is out of view, so that all of it is on the graphics card when the player turns.</summary>
    void DrawAllOnStage()
    {
        const float Far = 10_000;
        var all = new DrawList(Purpose.Picture);
        all.Begin(shot.View, Matrix4x4.CreateScale(1 / Far), detail: Far);
        stage.Collect(shot.Camera, all);
        surfaces.Draw(shot, all);
    }

    void Take(Action step)
    {
        scene.Begin(shot.Width, shot.Height);
        step();
        Card.SetBlend(Blend.Solid);
    }

    void Plan()
    {
        if (steps.Count == 0) steps.AddRange(StepsForAll());
        for (var (quality, best) = QualityControl.Instance.Possible; quality <= best; quality++)
            if (plannedQualities.Add(quality))
                steps.AddRange(QualityRecipe.AllOf(quality).Distinct().SelectMany(StepsFor));
    }

    IEnumerable<Action> StepsForAll()
    {
        yield return surfaces.WarmDepth;
        yield return shadows.Warm;
        yield return () => outlines.Warm(shot, scene);
        yield return FinishAPhoto;
        foreach (var image in Specimens(AllShapes).Concat(Specimens(AllShapes, hasSmallerVersions: false)))
            yield return () => World.Local<InterfaceRenderer>().Warm(image);
    }

    IEnumerable<Action> StepsFor(QualityRecipe recipe)
    {
        var speed = recipe.Reflections ? Features.None : Features.Fast;
        foreach (var (features, blend) in SurfaceVariants.All)
        {
            var isUsed = SurfaceVariants.For(features & ~Features.Fast | speed) == features;
            if (!isUsed || !plannedSurfaces.Add((features, blend))) continue;
            foreach (var specimen in SpecimensFor(features))
                yield return () => surfaces.Warm(shot, features, blend, specimen);
        }
        yield return () => surfaces.WarmSky(shot with { Quality = recipe });
        yield return () => finish.Draw(shot with { Quality = recipe }, scene, into: null);
    }

    void FinishAPhoto()
    {
        using var photo = new Target(Layers.Color);
        finish.Draw(shot with { Quality = QualityRecipe.ForPhoto(QualityControl.Instance.Current) }, scene, photo);
    }
}
