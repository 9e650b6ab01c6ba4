using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>
/// The few calls that the library does not pass on. Only OpenGL 1.1 is exported by name on every system.
/// </summary>
static unsafe class Gl
{
    const int Texture2D = 0x0DE1, DepthComponent = 0x1902, Depth16 = 0x81A5, UnsignedShort = 0x1403;
    const int CompareMode = 0x884C, CompareWithTexture = 0x884E;

    static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1");

    static readonly nint FinishCall = NativeLibrary.GetExport(Library, "glFinish");
    static readonly nint FlushCall = NativeLibrary.GetExport(Library, "glFlush");
    static readonly nint ParameterCall = NativeLibrary.GetExport(Library, "glTexParameteri");
    static readonly nint ImageCall = NativeLibrary.GetExport(Library, "glTexImage2D");
    static readonly nint DepthRangeCall = NativeLibrary.GetExport(Library, "glDepthRange");
    static readonly nint TextCall = NativeLibrary.GetExport(Library, "glGetString");
    static readonly nint NumberCall = NativeLibrary.GetExport(Library, "glGetIntegerv");

    /// <summary>One of the texts in which the driver describes itself.</summary>
    public static string? Text(int name) => Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)TextCall)(name));

    /// <summary>One of the driver's numbers.</summary>
    public static int Number(int name)
    {
        var number = 0;
        ((delegate* unmanaged<int, int*, void>)NumberCall)(name, &number);
        return number;
    }

    /// <summary>Lets the driver start on what it has been given, without waiting for it.</summary>
    public static void Flush() => ((delegate* unmanaged<void>)FlushCall)();

    /// <summary>Waits until the driver has done all that it has been given.</summary>
    public static void Finish() => ((delegate* unmanaged<void>)FinishCall)();

    /// <summary>Squeezes the depths of what is drawn from now on into the nearest share of all.</summary>
    public static void KeepWithin(double share) =>
        ((delegate* unmanaged<double, double, void>)DepthRangeCall)(0, share);

    /// <summary>Copies between the bound frame buffers. The library's own binding lacks the arguments.</summary>
    [DllImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer", CallingConvention = CallingConvention.Cdecl)]
    public static extern void Blit(int x, int y, int right, int top, int toX, int toY, int toRight, int toTop, int bit);

    /// <summary>Makes a depth texture that a shader compares with instead of reading it.</summary>
    public static uint MakeShadowMap(int width, int height)
    {
        // The library's own have more bits. It only lends the name: for the size too, some drivers would clear it all.
        var texture = Rlgl.LoadTextureDepth(1, 1, false);
        Rlgl.EnableTexture(texture);
        ((delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)ImageCall)(
            Texture2D, 0, Depth16, width, height, 0, DepthComponent, UnsignedShort, null);
        ((delegate* unmanaged<int, int, int, void>)ParameterCall)(Texture2D, CompareMode, CompareWithTexture);
        Rlgl.DisableTexture();
        return texture;
    }
}
