using Engine.Desktop.Interface;
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// Compiles every shader ahead, as far as <see cref="Stage.WarmShare"/> asks. Each is also drawn with, and in every way
/// that play can, because drivers finish their work only then.
/// </summary>
sealed class Warmup(Card card, ShadowPass shadows, SurfacePass surfaces, FinishPass finish, OutlinePass outlines)
{
    /// <summary>Some drivers compile anew for each side of a texture that is a power of two.</summary>
    static readonly (int Width, int Height)[] AllShapes = [(3, 3), (4, 4), (4, 3), (3, 4)];

    readonly Stage stage = World.Local<Stage>();
    Action[]? steps;
    Shot shot;
    int taken;

    /// <summary>Whether steps have been asked for and not yet taken.</summary>
    public bool IsDue => steps is null ? stage.WarmShare > 0 : taken < stage.WarmShare * steps.Length;

    /// <summary>Takes those steps. It scribbles on the scene's target and the window, so a frame must follow.</summary>
    public void CatchUp(in Shot present, Target scene)
    {
        shot = present;
        steps ??= [.. Plan(scene)];
        shadows.Draw(shot);
        while (IsDue)
        {
            scene.Begin(shot.Width, shot.Height);
            steps[taken++]();
            Card.SetBlend(Blend.Solid);
        }
        card.Shaders.AreAllCompiled = taken == steps.Length;
    }

    static IEnumerable<Texture> Specimens((int Width, int Height)[] shapes, bool areLightMaps = false) =>
        shapes.Select(shape => new Texture(shape.Width, shape.Height, new byte[shape.Width * shape.Height * 4])
        {
            HasSmallerVersions = !areLightMaps,
        });

    /// <summary>Every shape for what is common; lit pictures are few, and costly to compile for.</summary>
    static IEnumerable<Texture> SpecimensFor(Features features) =>
        (features & ~(Features.Fast | Features.Lamps | Features.Outdoors)) switch
        {
            Features.Baked => Specimens(AllShapes, areLightMaps: true),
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

    IEnumerable<Action> Plan(Target scene)
    {
        var recipes = QualityControl.Instance.Possible.SelectMany(QualityRecipe.AllOf).Distinct().ToList();
        foreach (var (features, blend) in SurfaceVariants.All)
        {
            if (!recipes.Exists(recipe => SurfaceVariants.For(features & ~Features.Fast | Speed(recipe)) == features))
                continue;
            foreach (var specimen in SpecimensFor(features))
                yield return () => surfaces.Warm(shot, features, blend, specimen);
        }
        yield return DrawAllOnStage;
        foreach (var recipe in recipes)
        {
            yield return () => surfaces.WarmSky(shot with { Quality = recipe });
            yield return () => finish.Draw(shot with { Quality = recipe }, scene, into: null);
        }
        yield return surfaces.WarmDepth;
        yield return shadows.Warm;
        yield return () => outlines.Warm(shot, scene);
        foreach (var image in Specimens(AllShapes)) yield return () => World.Local<InterfaceRenderer>().Warm(image);

        static Features Speed(QualityRecipe recipe) => recipe.Reflections ? Features.None : Features.Fast;
    }
}
