using System.Numerics;

namespace NightShift.Game;

// From the first hit on, this is drawn in place of the wall; the spider moves it on from crack to hole.
public partial class LogicAraneaUtils
{
    private const int LabChapter = 5;

    private Tile? mBreakTile;

    public static LogicAraneaUtils? CreateNewDestroyedTile(Tile? t) => t is null ? null : Put(t.GetTileCenterWorldPosition());

    public void DoBreakTileStart() => SetNewState(To(LogicAraneaUtilsState.BreakTileStart));

    public void SetAnimationMid() => SetBreakAnimation("BreakTileMid");

    public void DoBreakTileEnd() => SetNewState(To(LogicAraneaUtilsState.BreakTileEnd));

    public void SetLastBrokenFrame()
    {
        SetBreakAnimation("BreakTileEnd");
        mSpriteCold.SetCurrentFrame(mSpriteCold.GetNumberOfFrames() - 1);
        if (mSpriteOverCold.IsEnabled())
            mSpriteOverCold.SetCurrentFrame(mSpriteOverCold.GetNumberOfFrames() - 1);
    }

    private void EnterBreakTileStart()
    {
        mBreakTile = GetCurrentTile();
        // A break that was stopped has left its cracks here, and they would outlast the wall.
        foreach (var other in sAraneaUtilsPool?.GetAllObjects() ?? [])
        {
            if (other != this && other is LogicAraneaUtils { State: LogicAraneaUtilsState.BreakTileStart } cracks
                && cracks.mBreakTile == mBreakTile)
                cracks.Disable();
        }
        if (IsUpright)
        {
            mSpriteCold.SetSize(502, 336);
            MoveToTileCentre();
        }
        else if (IsSideways)
        {
            mSpriteCold.SetSize(332, 664);
            mSpriteOverCold.SetSize(332, 664);
            MoveToTileCentre(new Vector2(mEffectOrientation == Orientation8.Right ? -83 : 83, 88));
        }
        StandInWall();
        SetBreakAnimation("BreakTileStart");
        LogicBreakableTile.sBreakableTileInstances.At(mBreakTile)?.StartBreakTile();
    }

    private void EnterBreakTileEnd()
    {
        StandInWall();
        SetBreakAnimation("BreakTileEnd");
        LogicBreakableTile.sBreakableTileInstances.At(mBreakTile)?.ForceBreakTileIdle();
    }

    private void StandInWall()
    {
        SetOverLayer(GraphicsZ.EFECTOS_INTERIOR_1);
        if (IsUpright || IsSideways)
            SetDepth(0, GraphicsZ.PARED, IsUpright ? -83 : 0);
    }

    private void SetBreakAnimation(string aAnimation)
    {
        var isHole = aAnimation == "BreakTileEnd";
        if (GameManager.GetLevelChapter() == LabChapter)
            aAnimation += "Lab";
        Turn(0);
        mSpriteCold.Enable();
        if (IsUpright)
            mSpriteCold.SetAnimation(aAnimation);
        if (!IsSideways)
            return;
        aAnimation += "Vertical";
        mSpriteOverCold.Enable();
        mSpriteOverCold.UnTruncate();
        mSpriteOverCold.SetAnimation(aAnimation, mEffectOrientation);
        mSpriteCold.SetAnimation(aAnimation, mEffectOrientation);
        if (!isHole)
        {
            mSpriteCold.Disable();
            return;
        }
        // Whatever flies through passes before the far edge of the hole and behind the near one.
        mSpriteOverCold.Truncate(0.5f, OrientationBasic.Up);
        mSpriteCold.Truncate(0.5f, OrientationBasic.Down);
    }
}
