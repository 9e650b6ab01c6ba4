using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>What all passes share of the graphics card: shaders, uploads, and the count of what was drawn.</summary>
sealed class Card : IDisposable
{
    /// <summary>
    /// A software driver places triangles on our thread and fills them on all others, but begins only when it is told
    /// to. Told often, it does both at once.
    /// </summary>
    const int TrianglesBetweenFlushes = 20_000;

    const int FramesBetweenSweeps = 600;

    /// <summary>
    /// Some drivers compile once for a mesh that has just come, and again when it has been drawn a few times.
    /// </summary>
    public const int DrawsOfConstantUse = 8;

    static readonly TimeSpan UploadSlice = TimeSpan.FromMilliseconds(5), HiddenSlice = TimeSpan.FromMilliseconds(50);

    readonly GpuMeshes meshes = new();
    readonly GpuTextures textures = World.Local<GpuTextures>();
    readonly uint noVertices = Rlgl.LoadVertexArray();
    readonly Vector4[] boneColumns = new Vector4[Skin.MostBones * 3];
    bool mayWait, mayOmit;
    int unsentTriangles;
    long frame;

    public Shaders Shaders { get; } = World.Local<Shaders>();

    public int Calls { get; private set; }

    public int Triangles { get; private set; }

    /// <summary>Whether something was left out of this covered frame because it is not on the card yet.</summary>
    public bool HasPostponed { get; private set; }

    /// <summary>Whether one triangle of each batch is drawn: enough to have it all on the card.</summary>
    public bool DrawsSamples { get; set; }

    /// <summary>Whether this frame can spare more time for uploads.</summary>
    public bool HasTime => meshes.Spent + textures.Spent < (Scenes.AreHidden ? HiddenSlice : UploadSlice);

    /// <summary>Takes the card over from the library's own drawing.</summary>
    /// <param name="mustBeComplete">Whether all must be drawn, and at its finest, however long uploads take.</param>
    /// <param name="isCovered">Whether nobody will see the picture, so that things may even be left out.</param>
    public void Begin(bool mustBeComplete, bool isCovered = false)
    {
        Rlgl.DrawRenderBatchActive();
        meshes.NextFrame();
        textures.NextFrame();
        if (++frame % FramesBetweenSweeps == 0) textures.DropIdle(static texture => texture.IsMadeInPlay);
        (mayWait, mayOmit) = (!mustBeComplete, !mustBeComplete && isCovered);
        (HasPostponed, Calls, Triangles) = (false, 0, 0);
        unsentTriangles = 0;
        SetBlend(Blend.Solid);
    }

    /// <summary>Makes the window the place where drawing goes.</summary>
    public static void TargetWindow()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>Leaves it as the library's own drawing expects it.</summary>
    public static void End()
    {
        TargetWindow();
        SetBlend(Blend.Clear);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        CullFronts(false);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    public static void CullFronts(bool fronts) => Rlgl.SetCullFace(fronts ? 0 : 1);

    /// <summary>Call it before choosing a program: on a change the library puts the one in use away.</summary>
    /// <param name="blend">How what is drawn next goes over what is there.</param>
    /// <param name="marksCover">Whether clear things take from the target's opacity what they hide of it.</param>
    public static void SetBlend(Blend blend, bool marksCover = false)
    {
        if (blend == Blend.Solid)
        {
            Rlgl.DisableColorBlend();
            Rlgl.EnableDepthMask();
            return;
        }
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        if (marksCover)
            Rlgl.SetBlendFactorsSeparate(
                Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE_MINUS_SRC_ALPHA,
                Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(
            blend == Blend.Additive ? BlendMode.Additive : marksCover ? BlendMode.CustomSeparate : BlendMode.Alpha);
    }

    /// <summary>Writes bones, carried on by a further matrix, as the shaders read them: three columns each.</summary>
    public static void WriteColumns(Matrix4x4[] bones, in Matrix4x4 further, Span<Vector4> into)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            var columns = Matrix4x4.Transpose(bones[i] * further);
            (into[i * 3], into[i * 3 + 1], into[i * 3 + 2]) = (columns.X, columns.Y, columns.Z);
        }
    }

    public void SetInstances(DrawList list) => meshes.SetInstances(list.Instances);

    /// <summary>
    /// Sends a mesh to the card, unless this frame's slice of time is spent. True once it is there: only then may it take
    /// the place of a coarser one.
    /// </summary>
    public bool TrySend(MeshPart part)
    {
        if (IsThere(part, part.Paint.Texture)) return true;
        if (mayWait && !HasTime)
        {
            HasPostponed |= mayOmit;
            return false;
        }
        meshes.Send(part);
        if (part.Paint.Texture is { } texture) GpuTextures.Of(texture);
        if (part.Paint.LightMap is { } lightMap) GpuTextures.Of(lightMap);
        return true;
    }

    /// <summary>
    /// Always true in a picture that is seen: a late frame is better than a hole. In a covered one, false for what
    /// needs an upload when the slice of time is spent.
    /// </summary>
    public bool CanDraw(in Style style)
    {
        if (!mayOmit || HasTime || IsThere(style.Part, style.Texture)) return true;
        HasPostponed = true;
        return false;
    }

    /// <summary>
    /// Frees what only earlier scenes have shown. Call it when a new one has been drawn: what a scene shows of files
    /// stays on the card as long as the scene does.
    /// </summary>
    public void DropIdle()
    {
        meshes.DropIdle();
        textures.DropIdle();
    }

    public void Draw(ShaderProgram program, in Batch batch)
    {
        if (batch.Style.Body is { } body) SetBones(program, body.Bones);
        var sample = batch.Style with { Indices = (batch.Style.Indices.First, 3) };
        meshes.Draw(DrawsSamples ? new Batch(sample, batch.First, 1) : batch);
        Count(batch.Count * batch.Style.Indices.Count / 3);
    }

    /// <summary>Takes note of one call.</summary>
    public void Count(int triangles)
    {
        (Calls, Triangles) = (Calls + 1, Triangles + triangles);
        if ((unsentTriangles += triangles) < TrianglesBetweenFlushes) return;
        unsentTriangles = 0;
        Gl.Flush();
    }

    /// <summary>Draws batches of a list into a shadow map or, given the scene that hides them, into a mask.</summary>
    public void DrawFlat(DrawList list, ReadOnlySpan<Batch> batches, in Matrix4x4 viewProjection, Target? scene = null)
    {
        SetInstances(list);
        foreach (ref readonly var batch in batches)
        {
            if (!CanDraw(batch.Style)) continue;
            var program = UseFlat(batch.Style.Body is null ? 0 : Features.Skinned, scene);
            program.Set("viewProjection", viewProjection);
            Draw(program, batch);
        }
    }

    /// <summary>Has the driver finish the programs of <see cref="DrawFlat"/>.</summary>
    public void WarmFlat(Target? scene = null)
    {
        foreach (var features in (ReadOnlySpan<Features>)[Features.None, Features.Skinned])
        {
            UseFlat(features, scene);
            DrawNothing();
        }
    }

    /// <summary>
    /// Draws a new mesh of no size with the program in use, as often as <see cref="DrawsOfConstantUse"/> asks for.
    /// </summary>
    public void DrawNothing(int draws = DrawsOfConstantUse)
    {
        var speck = new MeshPart(new Vertex[3], [0, 1, 2], Paint.Plain);
        for (var draw = 0; draw < draws; draw++)
        {
            meshes.SetInstances([default]);
            meshes.Draw(new Batch(new Style { Part = speck, Indices = (0, speck.Indices.Length) }, 0, 1));
        }
    }

    /// <summary>Draws the fronts of a batch, whose instances have been set, in plain white.</summary>
    public void DrawBare(in Batch batch, in Matrix4x4 viewProjection)
    {
        if (!CanDraw(batch.Style)) return;
        var program = Shaders.UseForDepth(batch.Style.Body is null ? 0 : Features.Skinned);
        program.Set("viewProjection", viewProjection);
        CullFronts(batch.Style.IsInsideOut);
        Rlgl.EnableBackfaceCulling();
        Draw(program, batch);
    }

    /// <summary>Runs the program in use over the whole target.</summary>
    public void Fill()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(noVertices);
        Rlgl.DrawVertexArray(0, 3);
        Count(triangles: 1);
    }

    public void Dispose()
    {
        meshes.Dispose();
        textures.Dispose();
        Rlgl.UnloadVertexArray(noVertices);
    }

    bool IsThere(MeshPart part, Texture? texture) => meshes.Has(part) && Has(texture) && Has(part.Paint.LightMap);

    bool Has(Texture? texture) => texture is null || textures.Has(texture);

    /// <summary>A body is closed, so its fronts are enough; a thing may be a mere sheet.</summary>
    ShaderProgram UseFlat(Features features, Target? scene)
    {
        if (features == Features.Skinned) Rlgl.EnableBackfaceCulling();
        else Rlgl.DisableBackfaceCulling();
        if (scene is null) return Shaders.UseForDepth(features | Features.Sun);

        var program = Shaders.UseForMask(features);
        program.SetTexture("sceneDepth", 1, scene.Depth);
        return program;
    }

    void SetBones(ShaderProgram program, Matrix4x4[] bones)
    {
        WriteColumns(bones, Matrix4x4.Identity, boneColumns);
        program.Set("bones", boneColumns.AsSpan(0, bones.Length * 3));
    }
}
