/*
 * Builds a shader program from source files and defines, and sets its uniforms by name. The
 * constructor puts the text together through Source, and all setters find their uniform through
 * Location. Uniforms go to the program in use, so Use must come before any Set or SetTexture.
 */
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>A pair of shaders from <c>content/shaders</c>, compiled with some defines.</summary>
sealed unsafe partial class ShaderProgram : IDisposable
{
    readonly Shader shader;
    readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string vertex, string fragment, IEnumerable<string> defines)
    {
        // GLSL wants the version ahead of all else, so the files themselves must not state one.
        // Both shaders get the same defines.
        var head = "#version 330\n" + string.Concat(defines.Select(name => $"#define {name}\n"));
        shader = Raylib.LoadShaderFromMemory(head + Source(vertex), head + Source(fragment));
        // On failure the library may hand back its own default shader instead of zero, so both are
        // checked.
        if (shader.Id == 0 || shader.Id == Rlgl.GetShaderIdDefault())
            throw new InvalidDataException(
                $"The shaders {vertex} and {fragment} do not compile ({string.Join(' ', defines)}).");
    }

    /// <summary>The pass for which its shared values were last set.</summary>
    public long PreparedFor { get; set; }

    public void Use() => Rlgl.EnableShader(shader.Id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4, 1);

    /// <summary>
    /// System.Numerics keeps the translation in the last row, the library's matrix in the last
    /// column.
    /// </summary>
    public void Set(string name, in Matrix4x4 matrix) =>
        Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(matrix));

    public void Set(string name, ReadOnlySpan<float> values)
    {
        fixed (void* first = values) Set(name, first, ShaderUniformDataType.Float, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (void* first = values) Set(name, first, ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (void* first = values) Set(name, first, ShaderUniformDataType.Vec4, values.Length);
    }

    public void SetTexture(string name, int slot, uint texture)
    {
        // The sampler is given the slot's number, not the texture's. Slot 0 is made active again
        // so that later texture calls do not disturb what is bound here.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        Set(name, &slot, ShaderUniformDataType.Int, 1);
    }

    public void Dispose() => Raylib.UnloadShader(shader);

    /// <summary>
    /// Pastes each included file in place of its line, and does the same within that file. Includes
    /// must not form a circle, or this would never end.
    /// </summary>
    static string Source(string name) => Include().Replace(
        File.ReadAllText(Content.PathOf($"shaders/{name}")), match => Source(match.Groups[1].Value));

    [GeneratedRegex("#include \"(.+)\"")]
    private static partial Regex Include();

    void Set(string name, void* value, ShaderUniformDataType type, int count)
    {
        // A variant may lack a uniform, or have it dropped because nothing reads it; its location
        // is then -1 and the value is skipped. Callers can so set the same values for all
        // variants, but a misspelt name goes unnoticed too.
        if (Location(name) is >= 0 and var location) Rlgl.SetUniform(location, value, (int)type, count);
    }

    /// <summary>
    /// A missing name is remembered as -1 as well, so the driver is asked once per name.
    /// </summary>
    int Location(string name) =>
        locations.TryGetValue(name, out var known) ? known : locations[name] = Raylib.GetShaderLocation(shader, name);
}
