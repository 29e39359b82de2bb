using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Lies over a piece of the level, a closed door for one, and keeps taps from sending the intern there. Its scale is
/// its size.
/// </summary>
public class HudElementWalkClickBlocker : HudElementInGameButton
{
    /// <summary>A pointer has clicked on one of them; the cursor reads and clears it.</summary>
    public static bool sHasTouchedWalkClickBlockerThisFrame;

    /// <summary>Swallows the taps itself. Otherwise its tiles refuse them, and a tap goes to the tile beside.</summary>
    public bool mBlockByHud = true;

    /// <summary>In these modes of the level it blocks.</summary>
    public ChallengeFlag mChallengeFlag = ChallengeFlag.REGULAR_AND_CHALLENGE;

    /// <summary>Blocks exactly while this can be seen.</summary>
    public GraphicsComponent? mGraphicsObjectToCoordinate;

    private HudVavoveController? mHudVavoveController;
    private List<Tile>? mAffectedTiles;
    private bool mTilesAreClicable;

    public override void Initialize()
    {
        base.Initialize();
        mTilesAreClicable = false;
        isTouchable = initIsTouchable = mBlockByHud;
        FindController();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mAffectedTiles ??= FindTiles();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        FindController();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetTilesClicable(!Applies);
    }

    public override void Disable()
    {
        base.Disable();
        if (!mBlockByHud)
            MarkTiles(areBlocked: false);
    }

    public void SetTilesClicable(bool aTilesClicable)
    {
        mTilesAreClicable = aTilesClicable;
        isTouchable = mBlockByHud && !aTilesClicable;
        if (mBlockByHud)
            return;
        FindController();
        MarkTiles(!aTilesClicable);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var isPointer = mClicksInfo[0] is { mHasClickInfo: true, mTouchId: ETouchId.Touch_Click };
        if (mHasTouchUp)
        {
            sHasTouchedWalkClickBlockerThisFrame |= isPointer;
            Refuse(mClicksInfo[0].mClickPosition.ToVector3());
        }
        if (mHasTouch)
            sHasTouchedWalkClickBlockerThisFrame = isPointer;
        if (mGraphicsObjectToCoordinate != null && Applies)
        {
            var isShown = mGraphicsObjectToCoordinate.GetRenderer() is { Enabled: true };
            if (isShown == mTilesAreClicable)
                SetTilesClicable(!isShown);
        }
        return currentState;
    }

    private bool Applies => mChallengeFlag == ChallengeFlag.REGULAR_AND_CHALLENGE ||
        mChallengeFlag == (mGameManager.mLevelStateFlags == LevelMode.CHALLENGE ? ChallengeFlag.ONLY_CHALLENGE : ChallengeFlag.ONLY_REGULAR);

    private List<Tile> FindTiles()
    {
        var tiles = new List<Tile>();
        var step = new Vector2(mGameManager.GetTileXSize(), mGameManager.GetTileYSize());
        var half = Transform.LocalScale.ToVector2() / 2;
        var end = PlanePosition + half;
        for (var x = PlanePosition.X - half.X + step.X / 2; x <= end.X; x += step.X)
        {
            for (var y = PlanePosition.Y - half.Y + step.Y / 2; y <= end.Y; y += step.Y)
            {
                if (TilemapModule.GetInstance().GetTile(new Vector2(x, y)) is { } tile && tile.IsWalkable())
                    tiles.Add(tile);
            }
        }
        return tiles;
    }

    private void MarkTiles(bool areBlocked)
    {
        if (mHudVavoveController == null)
            return;
        foreach (var tile in mAffectedTiles ?? [])
        {
            if (areBlocked)
                mHudVavoveController.AddTileBlockedForWalking(tile);
            else
                mHudVavoveController.RemoveTileBlockedForWalking(tile);
        }
    }

    private void FindController()
    {
        if (mHudVavoveController == null)
            mHudVavoveController = World.FindFirst<HudVavoveController>();
    }
}
