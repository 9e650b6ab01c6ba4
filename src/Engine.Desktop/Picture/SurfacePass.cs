using Engine.Picture;
using Raylib_cs;
using Material = Engine.Picture.Material;

namespace Engine.Desktop.Picture;

/// <summary>Draws the lit scene into the current target: solid things, the sky, clear things.</summary>
sealed class SurfacePass(Card card, ShadowPass shadows)
{
    /// <summary>
    /// Of all depths, those for what is held: as far off as an arm reaches, it then lies before the nearest wall.
    /// </summary>
    public const float HeldDepths = 0.6f;

    /// <summary>Metres from corner to corner of a wall.</summary>
    const float Wall = 2.5f;

    static readonly Texture White = Texture.Painted(3, 3, _ => Vector4.One);

    readonly SkyPass sky = new(card);
    readonly NearestLamps lamps = new();
    Shot shot;
    Matrix4x4 viewProjection;
    Vector3 eye;
    long pass;

    /// <summary>
    /// The mirror that has a picture in this frame, that picture, and the size of the target it goes into.
    /// </summary>
    public (Mirror Mirror, uint Picture, Vector2 Resolution)? Reflection { get; set; }

    /// <summary>Draws a list of what the shot's camera sees: directly, or in a mirror.</summary>
    public void Draw(in Shot picture, DrawList list, Mirror? mirror = null)
    {
        var reflection = mirror is null ? Matrix4x4.Identity : Matrix4x4.CreateReflection(mirror.Plane);
        Begin(picture, list, Vector3.Transform(picture.View.Position, reflection),
            mirror?.ViewProjection(picture.View, picture.Aspect) ?? picture.ViewProjection);
        DrawDepthOfWalls(list.Batches[..list.SolidBatches]);
        Draw(list.Batches[..list.SolidBatches], isMirrored: mirror is not null);
        sky.Draw(shot, reflection, shot.Lighting.IsAboveClouds);
        Draw(list.Batches[list.SolidBatches..], isMirrored: mirror is not null);
        if (mirror is null) DrawDepthOfHeld(list.Batches[list.SolidBatches..]);
        End();
    }

    /// <summary>Draws one triangle of each of some batches: enough to have them on the card.</summary>
    public void DrawSamples(in Shot picture, DrawList list, int first, int count)
    {
        Begin(picture, list, picture.View.Position, picture.ViewProjection);
        card.DrawsSamples = true;
        Draw(list.Batches.Slice(first, count), isMirrored: false);
        card.DrawsSamples = false;
        End();
    }

    /// <summary>Has the driver finish a variant, for light maps and pictures that are shaped like a specimen.</summary>
    public void Warm(in Shot picture, Features features, Blend blend, Texture specimen, int draws)
    {
        shot = picture;
        Rlgl.EnableDepthTest();
        Card.SetBlend(blend, marksCover: true);
        var program = card.Shaders.UseForSurface(features);
        pass++;
        Prepare(program, features);
        program.SetTexture("picture", 1, GpuTextures.Of(specimen).Id);
        program.SetTexture("lightMap", 2, GpuTextures.Of(specimen).Id);
        card.DrawNothing(draws);
    }

    public void WarmSky(in Shot picture, bool hasSea)
    {
        Rlgl.EnableDepthTest();
        sky.Draw(picture, Matrix4x4.Identity, hasSea);
    }

    public void WarmDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        card.Shaders.UseForDepth(Features.None);
        card.DrawNothing();
        Rlgl.ColorMask(true, true, true, true);
    }

    static void End()
    {
        Card.SetBlend(Blend.Solid);
        Card.CullFronts(false);
    }

    void Begin(in Shot picture, DrawList list, Vector3 from, in Matrix4x4 through)
    {
        (shot, eye, viewProjection) = (picture, from, through);
        pass++;
        lamps.Choose(shot.Camera);
        card.SetInstances(list);
        Rlgl.EnableDepthTest();
    }

    /// <summary>No order suits a room, so its depth goes first, and nothing that its walls hide is lit.</summary>
    void DrawDepthOfWalls(ReadOnlySpan<Batch> solids)
    {
        Rlgl.ColorMask(false, false, false, false);
        foreach (ref readonly var batch in solids)
            if (batch.Style is { IsAroundEye: true, IsOutdoors: false, Body: null })
                card.DrawBare(batch, viewProjection);
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>One sees through a bottle in the hand, but what is laid over the picture later ends there.</summary>
    void DrawDepthOfHeld(ReadOnlySpan<Batch> clear)
    {
        Card.SetBlend(Blend.Solid);
        Rlgl.ColorMask(false, false, false, false);
        Gl.KeepWithin(HeldDepths);
        foreach (ref readonly var batch in clear)
            if (batch.Style.IsInFront) card.DrawBare(batch, viewProjection);
        Gl.KeepWithin(1);
        Rlgl.ColorMask(true, true, true, true);
    }

    void Draw(ReadOnlySpan<Batch> batches, bool isMirrored)
    {
        var isInFront = false;
        foreach (ref readonly var batch in batches)
        {
            var style = batch.Style;
            if (!card.CanDraw(style)) continue;
            if (style.IsInFront != isInFront) Gl.KeepWithin((isInFront = style.IsInFront) ? HeldDepths : 1);

            Card.SetBlend(style.Blend, marksCover: true);
            var features = FeaturesOf(style);
            var program = card.Shaders.UseForSurface(features);
            if (program.PreparedFor != pass) Prepare(program, features);
            SetStyle(program, features, style);
            Card.CullFronts(style.IsInsideOut != isMirrored);
            if (style is { IsUnlit: true, Blend: not Blend.Solid }) Rlgl.DisableBackfaceCulling();
            else Rlgl.EnableBackfaceCulling();
            card.Draw(program, batch);
        }
        if (isInFront) Gl.KeepWithin(1);
    }

    Features FeaturesOf(in Style style)
    {
        return SurfaceVariants.For(
            If(style.Mirror is not null && style.Mirror == Reflection?.Mirror, Features.Mirror)
            | If(style.Body is not null, Features.Skinned)
            | If(style.Body?.Pattern.X > 0, Features.Patterned)
            | If(style.Part.Paint.LightMap is not null, Features.Baked)
            | If(style.Texture is not null || style.Mapping is not null, Features.Textured)
            | If(style.Blend != Blend.Solid, Features.Clear)
            | If(style.IsUnlit, Features.Unlit)
            | If(style.IsOutdoors || shot.Lighting.Mood is null, Features.Outdoors)
            | If(lamps.Any, Features.Lamps)
            | If(shot.Lighting.CastsShadows, Features.Sunlit)
            | If(GetsWindowSun(style), Features.WindowSun)
            | If(!shot.Quality.Reflections, Features.Fast));

        static Features If(bool condition, Features feature) => condition ? feature : Features.None;
    }

    /// <summary>
    /// Seats and people. Walls fill much of the picture and catch hardly any, so only the best pictures have it there.
    /// What is held is spared: pools of sun would cut the player's sleeve in two colours.
    /// </summary>
    bool GetsWindowSun(in Style style) =>
        !style.IsInFront && shot.Lighting.Mood is { } mood && mood.WindowSun != default
        && (shot.Quality.ContactShade || style.Part.Bounds.Size.Length() < Wall);

    /// <summary>Sets what is the same for all that a program draws in this pass.</summary>
    void Prepare(ShaderProgram program, Features features)
    {
        var (outside, mood) = (shot.Lighting.Sky, (features & Features.Outdoors) != 0 ? null : shot.Lighting.Mood);
        var light = mood?.Ambience ?? outside.Ambience;
        program.PreparedFor = pass;
        program.Set("viewProjection", viewProjection);
        program.Set("eye", eye);
        program.Set("sunDirection", Vector3.Normalize(light.SunDirection));
        program.Set("sunColor", light.Sun);
        program.Set("softSun", light.SoftSun * ((features & Features.Baked) != 0 ? mood?.SunOnWalls ?? 1 : 1));
        program.Set("sideWindows", new Vector4(light.SideWindows, light.FloorShade));
        program.Set("ambientLight", [light.Above, light.Below, light.Sides, light.Front, light.Back]);
        program.Set("rimColor", light.Rim);
        program.Set("sunSide", light.SunSide * MathF.Sign(light.SunDirection.X));
        program.Set("exposure", light.Exposure * (mood is null ? shot.Glare : 1));
        program.Set("glowColor", mood?.Glow ?? outside.Glow * shot.Glare);
        program.Set("windowLight", mood?.WindowLight ?? default);
        program.Set("ceilingLight", mood?.CeilingLight ?? default);
        program.Set("haze", new Vector4(shot.Seen(outside.Horizon), 1 / outside.Visibility));
        if (mood is null) program.SetTexture("cloudNoise", 4, GpuTextures.Of(CloudNoise.Texture).Id);
        if ((features & Features.Lamps) != 0) lamps.HandTo(program);
        if ((features & Features.WindowSun) != 0) SetWindowSun(program, features, mood);

        // A room's shadow map is made for the room's sun, which is not the one outside its windows.
        shadows.HandTo(program, isBeyond: mood != shot.Lighting.Mood);
    }

    /// <summary>The sun that falls in through a row of windows, and how far their blinds let it.</summary>
    static void SetWindowSun(ShaderProgram program, Features features, Mood? mood)
    {
        var row = Roster<WindowRow>.Members is [var first, ..] ? first : null;
        var sun = row is null ? default : mood?.WindowSun ?? default;
        program.Set("windowSun", sun);
        if (row is null || mood is null || sun == default) return;
        var direction = Vector3.Normalize(mood.WindowSunDirection);
        var (number, height) = row.RayFrom(direction);
        var openings = row.OpeningsTowards(direction);
        program.Set("windowNumber", number);
        program.Set("windowHeight", height);
        program.Set("windowRow", new Vector2(row.Count, row.Spacing / row.Size.X * 2));
        if ((features & Features.Fast) == 0) program.Set("windowOpenings", openings);
        else program.Set("windowSun", sun * row.ShareOpen(openings));
    }

    void SetStyle(ShaderProgram program, Features features, in Style style)
    {
        if ((features & Features.Baked) != 0)
            program.SetTexture("lightMap", 2, GpuTextures.Of(style.Part.Paint.LightMap!).Id);
        if ((features & Features.Textured) != 0) SetPicture(program, style.Texture ?? White, style.Mapping);
        if (style.Body is { } body) program.Set("dye", DyeOf(body));
        if ((features & Features.Patterned) != 0)
        {
            program.Set("pattern", style.Body!.Pattern);
            program.Set("patternColor", style.Body.PatternColor.ToLinear().AsVector3());
        }
        if (features == Features.Mirror)
        {
            program.SetTexture("picture", 1, Reflection!.Value.Picture);
            program.Set("resolution", Reflection.Value.Resolution);
        }
    }

    /// <summary>What makes the cloth's own colour the one that it is dyed in.</summary>
    static Vector3 DyeOf(SkinnedMesh body) => body.Dye is { } dye
        ? dye.ToLinear().AsVector3() / Vector3.Max(body.Cloth.ToLinear().AsVector3(), new Vector3(0.004f))
        : Vector3.One;

    static void SetPicture(ShaderProgram program, Texture texture, Material? mapping)
    {
        var (tiling, offset, gradient) =
            (mapping?.Tiling ?? Vector2.One, mapping?.Offset ?? default, mapping?.Gradient);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(gradient?.Rotation ?? 0));
        var range = gradient?.Range ?? Vector2.UnitY;
        program.SetTexture("picture", 1, GpuTextures.Of(texture).Id);
        program.Set("pictureFrame", new Vector4(tiling.X, tiling.Y, offset.X, offset.Y));
        program.Set("gradientWay", new Vector4(cos, -sin, range.X, MathF.Max(range.Y, range.X + 0.001f)));
        program.Set(
            "gradientColor", gradient is null ? default : gradient.Color.ToLinear() with { W = gradient.Strength });
    }
}
