using System.Numerics;

namespace NightShift.Game;

/// <summary>A waterfall. No two of them fall in step, and none ever leans.</summary>
public class GraphicsObjectCascada : GraphicsObjectSprite
{
    public override void ResetLevel()
    {
        base.ResetLevel();
        mSprite?.SetRandomFrame();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mGraphicsChildObject.Transform.LocalAngles = Vector3.Zero;
    }
}
