using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>What a target holds. A shadow is a depth that shaders compare with instead of reading it.</summary>
[Flags]
enum Layers { Color = 1, Depth = 2, Shadow = 4 }

/// <summary>
/// Textures to draw into, made anew whenever another size is wanted. A shadow map that shrinks only leaves some of its
/// own free: it changes with the light, between two frames in sight, and some drivers take a tenth of a second for one.
/// </summary>
sealed unsafe class Target(Layers layers) : IDisposable
{
    const uint ReadFrame = 0x8CA8;
    const int DepthBit = 0x100;

    uint frame;
    Vector2 made;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public uint Color { get; private set; }

    public uint Depth { get; private set; }

    public Vector2 Size => new(Width, Height);

    /// <summary>How much of the textures that is, along each side.</summary>
    public Vector2 Share => Size / made;

    /// <summary>Gives it a size; true if that has lost what it held.</summary>
    public bool Resize(int width, int height)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        if (width == Width && height == Height) return false;
        if (layers == Layers.Shadow && width <= made.X && height <= made.Y) (Width, Height) = (width, height);
        else Make(width, height);
        return true;
    }

    /// <summary>Makes it the place where drawing goes, and empties it.</summary>
    public void Begin(int width, int height)
    {
        Resize(width, height);
        Enter();
        Clear();
    }

    /// <summary>The same for a part of it, to which drawing is confined. The rest keeps what it holds.</summary>
    public void Begin(Pixels area)
    {
        Enter();
        area.Confine();
        Clear();
    }

    /// <summary>Makes it the place where drawing goes, on top of another's depth.</summary>
    public void BeginAsCopyOf(Target other)
    {
        Resize(other.Width, other.Height);
        Enter();
        Rlgl.BindFramebuffer(ReadFrame, other.frame);
        Gl.Blit(0, 0, Width, Height, 0, 0, Width, Height, DepthBit);
    }

    /// <summary>Its pixels, upper row first.</summary>
    public Texture Read()
    {
        var source = (byte*)Rlgl.ReadTexturePixels(Color, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        var (pixels, row) = (new byte[Width * Height * 4], Width * 4);
        for (var y = 0; y < Height; y++)
            new ReadOnlySpan<byte>(source + (Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        Raylib.MemFree(source);
        return new Texture(Width, Height, pixels);
    }

    public void Dispose()
    {
        if (frame == 0) return;
        if (Color != 0) Rlgl.UnloadTexture(Color);
        Rlgl.UnloadFramebuffer(frame); // takes the depth with it
        (frame, Color, Depth, Width, Height, made) = (0, 0, 0, 0, 0, default);
    }

    static void Clear()
    {
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    void Enter()
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Width, Height);
        Rlgl.EnableDepthMask();
    }

    void Make(int width, int height)
    {
        Dispose();
        (frame, Width, Height, made) = (Rlgl.LoadFramebuffer(), width, height, new Vector2(width, height));
        if (layers.HasFlag(Layers.Color)) AttachColor(PixelFormat.UncompressedR8G8B8A8);
        if (layers != Layers.Color) AttachDepth(isShadow: layers.HasFlag(Layers.Shadow));

        // Drivers that keep to the letter of OpenGL 3.3 refuse depth alone; they get a colour that nobody reads.
        if (Color == 0 && !Rlgl.FramebufferComplete(frame)) AttachColor(PixelFormat.UncompressedGrayscale);
        if (!Rlgl.FramebufferComplete(frame))
            throw new PlatformNotSupportedException($"The graphics card cannot draw {width} by {height} pixels.");
    }

    void AttachColor(PixelFormat format)
    {
        Color = Rlgl.LoadTexture(null, Width, Height, format, 1);
        Attach(Color, FramebufferAttachType.ColorChannel0, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    void AttachDepth(bool isShadow)
    {
        Depth = isShadow ? Gl.MakeShadowMap(Width, Height) : Rlgl.LoadTextureDepth(Width, Height, false);
        Attach(Depth, FramebufferAttachType.Depth, isShadow ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST);
    }

    void Attach(uint texture, FramebufferAttachType place, int filter)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.FramebufferAttach(frame, texture, place, FramebufferAttachTextureType.Texture2D, 0);
    }
}
