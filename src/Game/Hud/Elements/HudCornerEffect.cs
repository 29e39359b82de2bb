namespace NightShift.Game;

/// <summary>A corner of the screen that keeps its picture to itself.</summary>
public class HudCornerEffect : HudSprite
{
    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mSprite.Disable();
        return currentState;
    }
}
