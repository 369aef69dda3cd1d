/*
 * Builds a shader program from two sources embedded in the assembly and sets its uniforms by name.
 * The constructor expands includes, compiles, links and then ties the samplers to the units listed
 * in TextureUnits. Afterwards Use has to come before Set, because OpenGL writes uniforms to the
 * program in use. Names that a program lacks are skipped, so shaders may share one set of calls.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>A compiled pair of shaders with its uniforms by name.</summary>
sealed partial class Shader
{
    readonly GL gl;
    readonly uint program;
    readonly Dictionary<string, int> places = [];

    /// <summary>Reads the two files from the assembly; each define stands above both.</summary>
    public Shader(GraphicsMemory memory, string vertex, string fragment, params ReadOnlySpan<string> defines)
    {
        gl = memory.GL;
        string head = "#version 330 core\n" + string.Concat(defines.ToArray().Select(define => $"#define {define}\n"));
        uint a = Compile(ShaderType.VertexShader, vertex, head), b = Compile(ShaderType.FragmentShader, fragment, head);
        program = memory.Make(Kept.Program);
        gl.AttachShader(program, a);
        gl.AttachShader(program, b);
        gl.LinkProgram(program);
        // An attached shader is only marked here and goes away together with the program.
        gl.DeleteShader(a);
        gl.DeleteShader(b);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertex} and {fragment} do not fit: {gl.GetProgramInfoLog(program)}");

        // OpenGL answers uint.MaxValue when the program has no such block.
        uint frame = gl.GetUniformBlockIndex(program, "Frame");
        if (frame != uint.MaxValue) gl.UniformBlockBinding(program, frame, 0);
        // Set below needs the program in use, so a new shader also stays bound.
        Use();
        foreach ((string name, int unit) in TextureUnits.ByName) Set(name, unit);
    }

    public void Use() => gl.UseProgram(program);

    public void Set(string name, int value)
    {
        if (Place(name) is >= 0 and var place) gl.Uniform1(place, value);
    }

    public void Set(string name, float value)
    {
        if (Place(name) is >= 0 and var place) gl.Uniform1(place, value);
    }

    public void Set(string name, Vector4 value)
    {
        if (Place(name) is >= 0 and var place) gl.Uniform4(place, value);
    }

    int Place(string name)
    {
        // A missing name is kept as -1, so it is looked up only once too; places are fixed after
        // linking.
        if (!places.TryGetValue(name, out int place)) places.Add(name, place = gl.GetUniformLocation(program, name));
        return place;
    }

    uint Compile(ShaderType kind, string name, string head)
    {
        uint shader = gl.CreateShader(kind);
        gl.ShaderSource(shader, head + Source(name));
        gl.CompileShader(shader);
        return gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0
            ? shader : throw new InvalidOperationException($"{name} does not compile: {gl.GetShaderInfoLog(shader)}");
    }

    static string Source(string name)
    {
        using Stream? stream = typeof(Shader).Assembly.GetManifestResourceStream(name);
        if (stream == null) throw new FileNotFoundException($"There is no shader {name}.");
        using var reader = new StreamReader(stream);
        // Included text is expanded in turn, so includes can be nested.
        return Include().Replace(reader.ReadToEnd(), match => Source(match.Groups[1].Value));
    }

    [GeneratedRegex(@"#include (\S+)")]
    private static partial Regex Include();
}

/// <summary>Which texture unit holds what, in all shaders.</summary>
static class TextureUnits
{
    public const int Image = 0, ShadowMap = 1, Detail = 2, Instances = 3, Depth = 4, Sky = 5;

    /// <summary>
    /// The names are those of the samplers in the shaders. A sampler missing here stays at unit 0,
    /// which is Image.
    /// </summary>
    public static readonly (string Name, int Unit)[] ByName =
        [("image", Image), ("shadowMap", ShadowMap), ("detail", Detail), ("instances", Instances), ("depth", Depth), ("sky", Sky)];
}
