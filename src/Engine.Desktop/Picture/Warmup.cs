using System.Diagnostics;
using Engine.Desktop.Interface;
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// Compiles every shader ahead, a few in each frame: behind a loading screen once <see cref="Stage.WantsShaders"/> says
/// so, and those of another quality when it is chosen. Each is also drawn with, and in every way that play can, because
/// drivers finish their work only then. Those of screens come while the logo shows, so that the first loading screen
/// appears without delay.
/// </summary>
sealed class Warmup
{
    /// <summary>What a frame gives to it: the loading screen moves, and no desktop takes the game for dead.</summary>
    public static readonly TimeSpan Slice = TimeSpan.FromMilliseconds(50);

    /// <summary>What says which pictures a surface may wear. The light on it makes no difference.</summary>
    const Features Wearing = Features.Skinned | Features.Baked | Features.Textured | Features.Clear | Features.Unlit
        | Features.Mirror;

    /// <summary>Some drivers compile anew for each side of a texture that is a power of two.</summary>
    static readonly (int Width, int Height)[] AllShapes = [(3, 3), (4, 4), (4, 3), (3, 4)];

    /// <summary>The shaders are tried before there is a scene.</summary>
    static readonly Viewpoint Anywhere = new(Vector3.Zero, Quaternion.Identity, 60, 0.1f, 1000);

    readonly Card card;
    readonly ShadowPass shadows;
    readonly SurfacePass surfaces;
    readonly FinishPass finish;
    readonly OutlinePass outlines;
    readonly Target scene;
    readonly Stage stage = World.Local<Stage>();
    readonly List<Action> steps = [.. StepsForScreens(hiddenByScene: false)];
    readonly int stepsForScreens;
    readonly HashSet<(Features, Blend)> plannedSurfaces = [];

    /// <summary>After how many of the steps a quality has all its shaders.</summary>
    readonly Dictionary<Quality, int> readyAfter = [];

    Shot shot;
    Quality drawn;
    int taken, due;
    bool wasHidden, mustFinish;

    public Warmup(
        Card card, ShadowPass shadows, SurfacePass surfaces, FinishPass finish, OutlinePass outlines, Target scene)
    {
        (this.card, this.shadows, this.surfaces) = (card, shadows, surfaces);
        (this.finish, this.outlines, this.scene) = (finish, outlines, scene);
        stepsForScreens = steps.Count;
        Report();
    }

    /// <summary>Whether all is compiled that was planned so far.</summary>
    public bool IsDone => readyAfter.Count > 0 && taken == steps.Count;

    /// <summary>A world that is stepped by a script must not depend on the machine's speed.</summary>
    static bool IsStepped => World.Current.Options.IsStepped;

    /// <summary>Asked once in every frame of play: whether there are shaders to compile.</summary>
    public bool CheckIfDue()
    {
        var isUncovered = wasHidden && !Scenes.AreHidden;
        wasHidden = Scenes.AreHidden;
        mustFinish |= isUncovered && !IsReady(drawn);
        if (stage.WantsShaders || mustFinish)
        {
            Plan();
            due = steps.Count;
        }
        else if (Scenes.Active.Roots.Count > 0 && World.Current.Scenes.IsLoading)
        {
            due = stepsForScreens;
        }
        return taken < due;
    }

    /// <summary>Compiles some. That scribbles on the scene's target and the window.</summary>
    public void Compile(Lighting lighting, int width, int height)
    {
        var recipe = QualityRecipe.Of(Follow(QualityControl.Instance.Current));
        shot = new Shot(null!, Anywhere, lighting, recipe, 1, width, height);
        card.Begin(mustBeComplete: true);
        card.Shaders.AreAllCompiled = false;
        var began = Stopwatch.GetTimestamp();
        while (taken < due && (mustFinish || IsStepped || Stopwatch.GetElapsedTime(began) < Slice))
            Take(steps[taken++]);
        mustFinish = false;
        Report();
        card.Shaders.AreAllCompiled = IsDone;
    }

    /// <summary>The quality to draw at: a new one only when its shaders are there.</summary>
    public Quality Follow(Quality wanted) => drawn = IsReady(wanted) || !IsReady(drawn) ? wanted : drawn;

    static IEnumerable<Texture> Specimens((int Width, int Height)[] shapes, bool hasSmallerVersions = true) =>
        shapes.Select(shape => new Texture(shape.Width, shape.Height, new byte[shape.Width * shape.Height * 4])
        {
            HasSmallerVersions = hasSmallerVersions,
        });

    /// <summary>Every shape for what is common; lit pictures are few, and costly to compile for.</summary>
    static IEnumerable<Texture> SpecimensFor(Features features) =>
        (features & Wearing) switch
        {
            Features.Baked => Specimens(AllShapes, hasSmallerVersions: false),
            Features.Mirror => Specimens(AllShapes[..1], hasSmallerVersions: false),
            Features.Unlit | Features.Textured => Specimens(AllShapes),
            Features.Textured or (Features.Textured | Features.Clear) => Specimens(AllShapes[..2]),
            _ => Specimens(AllShapes[..1]),
        };

    bool IsReady(Quality quality) => readyAfter.TryGetValue(quality, out var count) && taken >= count;

    /// <summary>Nothing of the whole is there before it is known.</summary>
    void Report() =>
        stage.ShadersReady = IsStepped ? 1 : readyAfter.Count == 0 ? 0 : (float)taken / steps.Count;

    void Take(Action step)
    {
        scene.Begin(shot.Width, shot.Height);
        step();
        Card.SetBlend(Blend.Solid);
    }

    void Plan()
    {
        if (readyAfter.Count == 0) steps.AddRange(StepsForAll());
        for (var (quality, best) = QualityControl.Instance.Possible; quality <= best; quality++)
        {
            if (readyAfter.ContainsKey(quality)) continue;
            steps.AddRange(QualityRecipe.AllOf(quality).Distinct().SelectMany(StepsFor));
            readyAfter[quality] = steps.Count;
        }
    }

    IEnumerable<Action> StepsForAll()
    {
        for (var map = 0; map < ShadowPass.Maps; map++) yield return () => shadows.MakeRoom(shot.Quality);
        yield return surfaces.WarmDepth;
        yield return shadows.Warm;
        yield return () => outlines.WarmMask(scene);
        yield return () => outlines.WarmLine(shot, scene);
        yield return () => finish.Blur(shot, scene);
        yield return () => finish.Shade(shot, scene);
        yield return () => finish.Focus(shot with { View = shot.View with { Focus = 1 } }, scene);
        yield return FinishAPhoto;
        foreach (var step in StepsForScreens(hiddenByScene: true)) yield return step;
    }

    static IEnumerable<Action> StepsForScreens(bool hiddenByScene) =>
        from image in Specimens(AllShapes).Concat(Specimens(AllShapes, hasSmallerVersions: false))
        from features in InterfaceRenderer.Variants
        select (Action)(() => World.Local<InterfaceRenderer>().Warm(features, image, hiddenByScene));

    IEnumerable<Action> StepsFor(QualityRecipe recipe)
    {
        var speed = recipe.Reflections ? Features.None : Features.Fast;
        var lacking = SurfaceVariants.All.Where(one =>
            SurfaceVariants.For(one.Features & ~Features.Fast | speed) == one.Features && plannedSurfaces.Add(one));
        var trials = lacking.SelectMany(one => SpecimensFor(one.Features), (one, specimen) => (one, specimen)).ToList();

        // The first draw takes by far the longest. A frame has time for several of the others, if they come together.
        foreach (var draws in (int[])[1, Card.DrawsOfConstantUse])
            foreach (var ((features, blend), specimen) in trials)
                yield return () => surfaces.Warm(shot, features, blend, specimen, draws);
        foreach (var hasSea in (bool[])[false, true])
            yield return () => surfaces.WarmSky(shot with { Quality = recipe }, hasSea);
        yield return () => finish.Draw(shot with { Quality = recipe }, scene, into: null);
    }

    void FinishAPhoto()
    {
        using var photo = new Target(Layers.Color);
        finish.Draw(shot with { Quality = QualityRecipe.ForPhoto(QualityControl.Instance.Current) }, scene, photo);
    }
}
