/*
 * Compiles a shader file's body into a program and sends it the parameters of materials. Load
 * reads the body with its includes, and Compile sets FragmentHead before it; PlainShade steps in
 * when the file is missing or does not compile. Use sends one material's vectors and textures to
 * the program in use, so this shader must be enabled before it is called.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>
/// A compiled shader. Its file holds a function "vec4 shade()"; inputs and helpers are put in front. Parameters of a material
/// are declared as vec4 or sampler2D. Colours are premultiplied: the answer too must be multiplied by its alpha.
/// </summary>
internal sealed unsafe class GpuShader
{
    /// <summary>
    /// The locations 0 to 4 are those that GpuBuffers fills. The place is passed on as world before
    /// the view changes it.
    /// </summary>
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec2 picturePlace;
        layout(location = 2) in vec4 vertexColor;
        layout(location = 3) in float vertexReach;
        layout(location = 4) in vec4 vertexFrame;
        uniform mat4 view;
        out vec2 uv;
        out vec4 color;
        out float reach;
        out vec4 frame;
        out vec2 world;
        void main()
        {
            uv = picturePlace;
            color = vertexColor;
            reach = vertexReach;
            frame = vertexFrame;
            world = place.xy;
            gl_Position = view * vec4(place, 1.0);
        }
        """;

    /// <summary>
    /// The body that follows must define shade. The last directive makes error messages count lines
    /// from the start of the body, with includes already put in. pictureInFrame holds a place
    /// within its frame: with a frame from 0.25 to 0.5, a place of 0.6 reads at 0.5.
    /// </summary>
    private const string FragmentHead = """
        #version 330
        in vec2 uv;
        in vec4 color;
        in float reach;
        in vec4 frame;
        in vec2 world;
        out vec4 result;
        uniform sampler2D _MainTex;
        uniform float time;
        vec4 picture(vec2 at) { return texture(_MainTex, at); }
        vec4 pictureInFrame(vec2 at) { return texture(_MainTex, clamp(at, frame.xy, frame.zw)); }
        vec4 shade();
        void main() { result = shade(); }
        #line 1

        """;

    private const string PlainShade = "vec4 shade() { return picture(uv) * color; }";

    private readonly Dictionary<string, int> mLocations = [];

    private GpuShader(uint id)
    {
        Id = id;
        View = Find("view");
        Time = Find("time");
        // A uniform is set on the enabled program and stays with it, so tying the main texture to
        // slot 0 once is enough.
        Rlgl.EnableShader(id);
        var slot = 0;
        Rlgl.SetUniform(Find(Material.MainTextureName), &slot, (int)ShaderUniformDataType.Int, 1);
    }

    internal uint Id { get; }

    internal int View { get; }

    internal int Time { get; }

    internal static GpuShader Load(Shader shader)
    {
        var body = Read(shader.Path);
        // Only Transparent may go without a file silently; PlainShade is its normal code.
        if (body is null && shader != Shader.Transparent)
            Log.Warning($"There is no shader {shader.Path}");
        var program = Compile(body ?? PlainShade);
        if (program == 0)
        {
            Log.Error($"{shader.Path} has errors; it draws plainly");
            program = Compile(PlainShade);
        }
        return new GpuShader(program);
    }

    /// <summary>Sends the parameters of one material; textures go to the slots from 1 on.</summary>
    internal void Use(Material material, GpuTextures textures)
    {
        foreach (var (name, value) in material.Values)
            SetVector(Find(name), value);
        var slot = 0;
        foreach (var (name, texture) in material.Textures)
        {
            // Slot 0 belongs to the main texture, so two textures of a material take slots 1 and
            // 2.
            slot++;
            // First the slot: a picture that is sent now empties the one in use.
            Rlgl.ActiveTextureSlot(slot);
            // A null texture is drawn as white. Find may read or send the picture at this very
            // moment.
            Rlgl.EnableTexture(textures.Find(texture ?? Texture.White));
            Rlgl.SetUniform(Find(name), &slot, (int)ShaderUniformDataType.Int, 1);
        }
        // Later calls that bind a texture act on the active slot, and the main texture is read
        // from slot 0.
        Rlgl.ActiveTextureSlot(0);
    }

    // "#include NAME" puts in another file of the shaders folder.
    private static string? Read(string path)
    {
        if (Resources.ReadText(path) is not { } text)
            return null;
        const string include = "#include ";
        // Only a line that begins with the directive counts, not an indented one. Included files
        // may include others; one that is missing leaves an empty line.
        return string.Join('\n', text.Split('\n').Select(line =>
            line.StartsWith(include, StringComparison.Ordinal) ? Read($"shaders/{line[include.Length..].Trim()}") : line));
    }

    private static uint Compile(string body)
    {
        // The native side reads up to a zero byte, which GetBytes does not add by itself.
        var vertex = Encoding.UTF8.GetBytes(VertexCode + "\0");
        var fragment = Encoding.UTF8.GetBytes(FragmentHead + body + "\0");
        fixed (byte* vertexCode = vertex, fragmentCode = fragment)
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
            // Getting the default shader back counts as a failure; the 0 sends Load to PlainShade.
            return id == Rlgl.GetShaderIdDefault() ? 0 : id;
        }
    }

    private static void SetVector(int location, Vector4 value)
    {
        // The location is -1 when the program does not use the name, so a material may hold values
        // that this shader ignores.
        if (location >= 0)
            Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Vec4, 1);
    }

    private int Find(string name)
    {
        if (mLocations.TryGetValue(name, out var location))
            return location;
        // A -1 is kept as well, so the driver is asked only once for a name, found or not.
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
            return mLocations[name] = Rlgl.GetLocationUniform(Id, (sbyte*)text);
    }
}
