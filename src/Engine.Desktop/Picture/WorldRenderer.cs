using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>Draws what the main camera sees into the window, and takes the cameras' photos.</summary>
public sealed class WorldRenderer : IDisposable
{
    /// <summary>From this many pixels on, a window is sharp enough without being drawn at double size.</summary>
    const int SharpWindow = 2_500_000;

    /// <summary>With fewer triangles a scene is a mere stopover, and says nothing about the machine.</summary>
    const int WorthTiming = 20_000;

    readonly Stage stage = World.Local<Stage>();
    readonly Card card = new();
    readonly DetailControl details = new();
    readonly ShadowPass shadows;
    readonly SurfacePass surfaces;
    readonly FinishPass finish;
    readonly OutlinePass outlines;
    readonly Warmup warmup;
    readonly Arrivals arrivals;
    readonly DrawList sceneList, mirrorList;
    readonly Target scene = new(Layers.Color | Layers.Depth), mirrorPicture = new(Layers.Color | Layers.Depth);
    readonly Lighting plainDaylight = new() { Mood = new Mood { Ambience = new Ambience { Sun = Vector3.Zero } } };
    Camera? completed;
    bool windowHasDepth, wasPlayed;

    /// <summary>Needs an open window.</summary>
    public WorldRenderer()
    {
        sceneList = new DrawList(Purpose.Picture) { TrySend = card.TrySend };
        mirrorList = new DrawList(Purpose.Mirror) { TrySend = card.TrySend };
        shadows = new ShadowPass(card);
        surfaces = new SurfacePass(card, shadows);
        finish = new FinishPass(card);
        outlines = new OutlinePass(card);
        warmup = new Warmup(card, shadows, surfaces, finish, outlines, scene);
        arrivals = new Arrivals(card, surfaces);
        stage.Photographer = TakePhoto;
        World.Local<WorldSpace>().Renderer = this;
    }

    /// <summary>What went into the last frame.</summary>
    public FrameCounts Counts => new(card.Calls, sceneList.Triangles, card.Triangles, card.Shaders.Late);

    bool HasNewScene => warmup.IsDone && arrivals.HasNewScene;

    /// <summary>The quality of play, or the one before until the shaders are there.</summary>
    Quality Playable => warmup.Follow(QualityControl.Instance.Current);

    /// <summary>Draws a frame.</summary>
    /// <param name="isAskedFor">Whether it must be complete, and at the best quality unless one is forced.</param>
    /// <param name="isCovered">
    /// Whether a screen will hide all of it. Then it is drawn only until all that it needs is on the card.
    /// </param>
    public void Draw(bool isAskedFor, bool isCovered)
    {
        var isWarming = !isAskedFor && warmup.CheckIfDue();
        if (isWarming) warmup.Compile(plainDaylight, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var isSceneNew = !isAskedFor && HasNewScene;
        card.Begin(mustBeComplete: isAskedFor || isSceneNew, isCovered);

        // The time is that of the frame before, and a covered one says nothing about what the picture costs.
        if (wasPlayed && !isAskedFor) QualityControl.Instance.Measure(Raylib.GetFrameTime());
        wasPlayed = !isAskedFor && !isCovered && !isWarming && !isSceneNew;

        if (stage.MainCamera is { } camera && (!isCovered || isSceneNew || warmup.IsDone && camera != completed))
            DrawView(camera, isAskedFor, isSceneNew, isCovered);
        else
            Raylib.ClearBackground(Raylib_cs.Color.Black);
        if (!isAskedFor)
        {
            arrivals.SendAhead();
            Scenes.AreReady = !HasNewScene || stage.MainCamera is null;
        }
        windowHasDepth = false;
        Card.End();
    }

    /// <summary>Draws the last picture's triangles in one flat colour: the least that they can cost.</summary>
    public void DrawBare()
    {
        card.Begin(mustBeComplete: true);
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Rlgl.EnableDepthTest();
        card.SetInstances(sceneList);
        if (stage.MainCamera?.View.ViewProjection(Camera.ScreenAspect) is { } viewProjection)
            foreach (ref readonly var batch in sceneList.Batches) card.DrawBare(batch, viewProjection);
        Card.End();
    }

    public void Dispose()
    {
        stage.Photographer = null;
        foreach (var part in new IDisposable[] { scene, mirrorPicture, outlines, finish, shadows, card })
            part.Dispose();
    }

    /// <summary>Copies the scene's depth into the window, once a frame and only for those who need it.</summary>
    internal void HandDepthToWindow()
    {
        if (windowHasDepth) return;
        windowHasDepth = true;
        Rlgl.EnableDepthTest();
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        card.Shaders.UseForWholeTarget("depth.frag").SetTexture("picture", 1, scene.Depth);
        card.Fill();
        Rlgl.ColorMask(true, true, true, true);
        Card.End();
    }

    void DrawView(Camera camera, bool isAskedFor, bool isSceneNew, bool isCovered)
    {
        if (isSceneNew)
        {
            // A whole frame behind the loading screen follows, which readies what the first one in sight needs.
            if (!arrivals.Ready(StepsBeforeSight(camera), mayTakeFrames: isCovered && Scenes.AreHidden)) return;
            card.Begin(mustBeComplete: true); // What was drawn for that is no part of the picture's counts.
        }
        var shot = Compose(camera, isAskedFor ? QualityControl.Instance.Forced ?? Quality.High : Playable);
        DrawScene(shot);
        finish.Draw(shot, scene, into: null);
        if (camera.ShowsGuides) outlines.Draw(shot, scene);
        completed = card.HasPostponed ? null : camera;
    }

    /// <summary>Readies a new scene, with a pause wherever a frame may end.</summary>
    IEnumerable StepsBeforeSight(Camera camera)
    {
        var shot = Compose(camera, Playable);
        yield return null;
        shadows.Draw(shot);
        yield return null;
        foreach (var pause in arrivals.SendStage(shot, scene)) yield return pause;
        if (!Scenes.AreHidden || sceneList.Triangles < WorthTiming) yield break;
        foreach (var pause in QualityControl.Instance.Begin(TimeOfFrame)) yield return pause;
    }

    TimeSpan TimeOfFrame(Quality quality)
    {
        var start = Stopwatch.GetTimestamp();
        card.Begin(mustBeComplete: true);
        var shot = Compose(stage.MainCamera!, quality);
        DrawScene(shot);
        finish.Draw(shot, scene, into: null);
        Gl.Finish();
        return Stopwatch.GetElapsedTime(start);
    }

    Texture TakePhoto(Camera camera, int width, int height)
    {
        using var photo = new Target(Layers.Color);
        card.Begin(mustBeComplete: true);
        var shot = Compose(camera, QualityRecipe.ForPhoto(QualityControl.Instance.Current), width, height);
        DrawScene(shot);
        finish.Draw(shot, scene, photo);
        Card.End();
        return photo.Read();
    }

    /// <summary>What a frame of play draws at a quality.</summary>
    Shot Compose(Camera camera, Quality quality)
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var recipe = width * height > SharpWindow ? QualityRecipe.ForSharpWindow(quality) : QualityRecipe.Of(quality);
        return Compose(camera, recipe, width, height);
    }

    /// <summary>Settles what is in a picture, and leaves that in the scene's list.</summary>
    Shot Compose(Camera camera, QualityRecipe recipe, int width, int height)
    {
        var detail = details.Fill(sceneList, camera, (float)width / height, recipe);
        var lighting = stage.LightingFor(camera) ?? plainDaylight;
        return new Shot(camera, camera.View, lighting, recipe, detail, width, height);
    }

    void DrawScene(in Shot shot)
    {
        var (width, height) = ((int)(shot.Width * shot.Quality.Scale), (int)(shot.Height * shot.Quality.Scale));
        shadows.Draw(shot);
        DrawMirror(shot, width, height);
        scene.Begin(width, height);
        surfaces.Draw(shot, sceneList);
    }

    void DrawMirror(in Shot shot, int width, int height)
    {
        surfaces.Reflection = null;
        var frustum = new Frustum(shot.ViewProjection);
        foreach (var mirror in stage.Mirrors)
        {
            if (!shot.Camera.Shows(mirror.Object) || !mirror.IsSeenFrom(shot.View.Position, frustum)) continue;

            mirrorPicture.Resize(width, height);
            var area = shot.PixelsOf(mirror.Bounds, mirrorPicture.Size, margin: 2);
            mirrorPicture.Begin(area);
            CollectInMirror(shot, mirror, area.Crop(mirrorPicture.Size));
            surfaces.Draw(shot, mirrorList, mirror);
            Rlgl.DisableScissorTest();
            surfaces.Reflection = (mirror, mirrorPicture.Color, mirrorPicture.Size);
            return;
        }
    }

    void CollectInMirror(in Shot shot, Mirror mirror, in Matrix4x4 crop)
    {
        var eye = Vector3.Transform(shot.View.Position, Matrix4x4.CreateReflection(mirror.Plane));
        var throughGlass = mirror.ViewProjection(shot.View, shot.Aspect) * crop;

        // The way through the glass says little about how large things appear beside the real ones.
        mirrorList.Begin(shot.View with { Position = eye }, throughGlass, shot.Detail * 3);
        stage.Collect(shot.Camera, mirrorList);
    }
}
