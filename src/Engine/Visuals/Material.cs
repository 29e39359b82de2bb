using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// A shader with its named parameters. Several renderers may share one; a change then shows on all of them.
/// </summary>
public sealed class Material
{
    public const string MainTextureName = "_MainTex";
    public const string ColorName = "_Color";

    private readonly Dictionary<string, Vector4> mValues = [];
    private readonly Dictionary<string, Texture?> mTextures = [];
    private Shader mShader;

    public Material(Shader shader, string? name = null)
    {
        mShader = shader;
        Name = name ?? shader.Name;
    }

    public Material(Texture? texture, Shader? shader = null) : this(shader ?? Shader.Transparent, texture?.Name) =>
        MainTexture = texture;

    /// <summary>A copy with the same name, shader and parameters.</summary>
    public Material(Material source) : this(source.Shader, source.Name) => CopyFrom(source);

    public string Name { get; set; }

    /// <summary>May be replaced at any time; the parameters stay.</summary>
    public Shader Shader
    {
        get => mShader;
        set => mShader = value;
    }

    public Color Color { get; set; } = Color.White;

    public Texture? MainTexture { get; set; }

    public Vector2 MainTextureOffset { get; set; }

    public Vector2 MainTextureScale { get; set; } = Vector2.One;

    /// <summary>It has parameters of its own, so what uses it cannot be drawn together with other materials.</summary>
    internal bool HasOwnParameters => mValues.Count > 0 || mTextures.Count > 0;

    internal Dictionary<string, Vector4> Values => mValues;

    internal Dictionary<string, Texture?> Textures => mTextures;

    public void SetFloat(string parameter, float value) => mValues[parameter] = new(value, 0, 0, 0);

    public float GetFloat(string parameter) => GetVector(parameter).X;

    public void SetVector(string parameter, Vector4 value)
    {
        if (parameter == ColorName)
            Color = new(value.X, value.Y, value.Z, value.W);
        else
            mValues[parameter] = value;
    }

    public Vector4 GetVector(string parameter) => parameter == ColorName
        ? new(Color.R, Color.G, Color.B, Color.A)
        : mValues.GetValueOrDefault(parameter);

    public void SetColor(string parameter, Color value) => SetVector(parameter, new(value.R, value.G, value.B, value.A));

    public Color GetColor(string parameter)
    {
        var value = GetVector(parameter);
        return new(value.X, value.Y, value.Z, value.W);
    }

    public void SetTexture(string parameter, Texture? texture)
    {
        if (parameter == MainTextureName)
            MainTexture = texture;
        else
            mTextures[parameter] = texture;
    }

    /// <summary>Shifts the main texture; a shader takes its others as they are.</summary>
    public void SetTextureOffset(string parameter, Vector2 offset)
    {
        if (parameter == MainTextureName)
            MainTextureOffset = offset;
    }

    /// <summary>Takes over all parameters, not the name and not the shader.</summary>
    public void CopyFrom(Material source)
    {
        foreach (var (name, value) in source.mValues)
            mValues[name] = value;
        foreach (var (name, texture) in source.mTextures)
            mTextures[name] = texture;
        Color = source.Color;
        MainTexture = source.MainTexture;
        MainTextureOffset = source.MainTextureOffset;
        MainTextureScale = source.MainTextureScale;
    }

    /// <summary>Reads "picture", "picture shader" or "- shader", for scene files.</summary>
    public static Material? Load(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is not (1 or 2))
            return null;
        var shader = words.Length == 2 ? Shader.Load(words[1]) : Shader.Transparent;
        var texture = words[0] == "-" ? Texture.White : Texture.Load(words[0]);
        return shader is null || texture is null ? null : new Material(texture, shader);
    }

    public override string ToString() => Name;
}
