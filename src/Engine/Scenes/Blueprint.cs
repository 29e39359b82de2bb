namespace NightShift.Engine;

/// <summary>What a scene or template file says of one object, ready to be built any number of times.</summary>
internal sealed class Blueprint
{
    internal SceneObject Build(SceneObject? parent) => throw new NotImplementedException();
}
