namespace NightShift.Game;

/// <summary>A plain textured quad.</summary>
public class GraphicsTexture : GraphicsComponent
{
    // A quality too low hides it only at the end of a reset, not at the moment it is switched on.
    public override void Enable()
    {
        base.Enable();
        if (myRenderer != null)
            myRenderer.Enabled = true;
    }
}
