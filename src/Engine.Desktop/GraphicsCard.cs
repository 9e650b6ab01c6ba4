using System.Runtime.InteropServices;
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Asks the driver about itself, through the function pointers that the window library has loaded.</summary>
static unsafe class GraphicsCard
{
    const uint Renderer = 0x1F01, Version = 0x1F02, ShadingVersion = 0x8B8C;
    const uint MajorVersion = 0x821B, MinorVersion = 0x821C, MaxTextureSize = 0x0D33;

    /// <summary>Where the library does not export those pointers, only the name of the interface is known.</summary>
    public static void Describe(GraphicsFacts facts)
    {
        facts.Api = "OpenGL";
        var getText = (delegate* unmanaged<uint, nint>)Loaded("glGetString");
        var getNumber = (delegate* unmanaged<uint, int*, void>)Loaded("glGetIntegerv");
        if (getText is null || getNumber is null) return;

        (facts.DeviceName, facts.ApiDetails) = (Text(Renderer), Text(Version));
        facts.LargestTexture = Number(MaxTextureSize);
        facts.HasComputeShaders = new Version(Number(MajorVersion), Number(MinorVersion)) >= new Version(4, 3);
        if (int.TryParse(Text(ShadingVersion)?.Split(' ')[0].Replace(".", ""), out var level))
            facts.ShaderLevel = level;

        string? Text(uint name) => Marshal.PtrToStringUTF8(getText(name));

        int Number(uint name)
        {
            var number = 0;
            getNumber(name, &number);
            return number;
        }
    }

    static nint Loaded(string function) =>
        NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out var library)
        && NativeLibrary.TryGetExport(library, "glad_" + function, out var slot)
            ? *(nint*)slot
            : 0;
}
