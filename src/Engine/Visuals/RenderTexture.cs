namespace NightShift.Engine;

/// <summary>A picture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    public RenderTexture(int width, int height) : this("render texture", width, height) { }
}
