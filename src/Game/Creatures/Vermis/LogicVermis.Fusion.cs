namespace NightShift.Game;

// Two heads that meet, in love or not, stay together for ever.
public partial class LogicVermis
{
    /// <summary>What the tiles under a fusing worm were before nobody could walk on them.</summary>
    private readonly Dictionary<Tile, SpecialTileOptions> mTilesNonclickNonWalkDueToFusion = [];

    private LogicVermis? mVermisToFusionWith;
    private bool mIsReadyForFusionAnimation;
    private bool mHasSetFusionAnimation;

    public bool IsDoingFusion() => mBlockReason == VermisBlockedReason.Fusion;

    public bool CanFusion() => !IsDead() && mBlockReason is VermisBlockedReason.None or VermisBlockedReason.Fusion;

    public bool IsReadyForFusionAnimation() => mIsReadyForFusionAnimation;

    public void SetVermisToFusionWith(LogicVermis? aVermis) => mVermisToFusionWith = aVermis;

    private void ResetFusion()
    {
        mHasSetFusionAnimation = mIsReadyForFusionAnimation = false;
        EndCurrentVermisTilesBlockedForClickAndWalk();
        mVermisToFusionWith = null;
        mSpriteLove.Disable();
    }

    /// <summary>Whether entering the tile meets another head; the two are partners from then on.</summary>
    public bool HasToFusion(Tile t)
    {
        if (mIsGiantVermis)
            return false;
        foreach (var other in mOtherVermis)
        {
            if ((mVermisToFusionWith != null && other != mVermisToFusionWith) || !other.IsValidFusionTile(t, this, false))
                continue;
            mVermisToFusionWith = other;
            other.SetVermisToFusionWith(this);
            return true;
        }
        return false;
    }

    /// <summary>Whether the other worm, entering the tile, meets this head.</summary>
    public bool IsValidFusionTile(Tile? t, LogicVermis aVermisToFustionWith, bool aIsTunnelConsult)
    {
        if (t is null || mIsGiantVermis || !CanFusion() || (mVermisToFusionWith != null && mVermisToFusionWith != aVermisToFustionWith)
            || (!t.IsWalkable(false, false, false, false) && t != aVermisToFustionWith.GetCurrentTile()))
        {
            return false;
        }
        // In the second half of a step it is about to choose anew.
        var meets = GetWalkTilePerc() < 0.5f || (mBlocked && IsDoingFusion())
            ? t == GetNextTile()
            : GetCurrentTile() is { } own && Math.Abs(own.mPosX - t.mPosX) + Math.Abs(own.mPosY - t.mPosY) == 1
                && !mTilesPath.Contains(t);
        if (meets || aIsTunnelConsult)
            return meets;
        var facing = aVermisToFustionWith.GetOrientation8();
        return mIsInsideTunnel && IsTurnDirections(GetOrientation8(), facing)
            && IsValidFusionTile(mTilemapModule.GetTile(t, facing), aVermisToFustionWith, true);
    }

    public static bool IsTurnDirections(Orientation8 a, Orientation8 b) =>
        (IsUpright(a) && IsSideways(b)) || (IsSideways(a) && IsUpright(b));

    internal static bool IsUpright(Orientation8 facing) => facing is Orientation8.Up or Orientation8.Down;

    internal static bool IsSideways(Orientation8 facing) => facing is Orientation8.Left or Orientation8.Right;

    private void UpdateFusion()
    {
        if (!mHasSetFusionAnimation && mIsReadyForFusionAnimation
            && mVermisToFusionWith != null && mVermisToFusionWith.IsReadyForFusionAnimation())
        {
            SetFusionAnimation();
        }
        if (!mHasSetFusionAnimation || !mBlocked || !IsDoingFusion() || IsDead())
            return;
        UpdateFusionAnimation();
        if (mGameManager.mVavove is { } intern && !intern.IsDead() && intern.GetCurrentTile() == GetCurrentTile()
            && intern.CanBeKilled())
        {
            LogicBabas.CreateDieBaba(this, intern);
        }
    }

    public void SetCurrentVermisTilesBlockedForClickAndWalk()
    {
        BlockForFusion(GetCurrentTile());
        foreach (var tail in mVermisTails)
            BlockForFusion(tail.GetCurrentTile());
    }

    private void BlockForFusion(Tile? tile)
    {
        if (tile is not null && tile.GetSpecialTileOptions() != SpecialTileOptions.BlockedByVermisInLove
            && mTilesNonclickNonWalkDueToFusion.TryAdd(tile, tile.GetSpecialTileOptions()))
        {
            tile.SetSpecialTileOptionsKeepingWater(SpecialTileOptions.BlockedByVermisInLove);
        }
    }

    public void EndCurrentVermisTilesBlockedForClickAndWalk()
    {
        foreach (var (tile, options) in mTilesNonclickNonWalkDueToFusion)
            tile.SetSpecialTileOptionsKeepingWater(options);
        mTilesNonclickNonWalkDueToFusion.Clear();
    }
}
