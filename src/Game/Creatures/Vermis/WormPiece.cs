/*
 * Ties one part of a worm to its sprites and depth syncs and carries out what befalls it: standing
 * blocked, dying in a chain, spinning in the void, leaving goo. A piece that bursts, vanishes or
 * leaves the ship goes to the auxiliary layer, where Block no longer touches it. CountDownToBurst
 * and Spin advance by one frame per call, so their caller sets the pace, and StartSpinning has to
 * come before Spin.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the head of a worm and its segments have in common: how one piece stands, bursts and is drawn.</summary>
internal sealed partial class WormPiece
{
    /// <summary>The void has set it down again, and it is bursting.</summary>
    public bool mDoingKillByVoidInsideShip;

    public float mTimeUntilDieByMultiExplosionStartExplode;
    public float mCurrentTimeUntilDieByMultiExplosionStartExplode;

    private Vector2 mBlockStartPosition;
    /// <summary>
    /// The facing last given to Face, kept so that RestoreFacing can apply it again after something
    /// else has turned the object.
    /// </summary>
    private Orientation8 mFacing;
    private float mInsideVoidRotateDirection;

    public WormPiece(LogicInGame logic, Func<string, GraphicsSprite> findSprite, Func<string, GraphicsTileSync> findSync)
    {
        Logic = logic;
        mSprite = findSprite("GraphicsParent/GraphicsScaler/Graphics");
        mSync = findSync("GraphicsParent");
        const string effects = "GraphicsParentTransform/GraphicsScaler/GraphicsTransform";
        mTransformSprites = [findSprite(effects), findSprite(effects + 1), findSprite(effects + 2)];
        mGraphicsTileSyncInterfaceTransform = findSync("GraphicsParentTransform");
        mGraphicsTileSyncInterfaceTransform.Initialize();
    }

    public LogicInGame Logic { get; }

    public int PhysicsLayer => Logic.GetPhysicsParentTransform().Owner.Layer;

    public bool IsOverFloor => Logic.GetCurrentTile() is { } tile && !tile.IsVoid(false);

    private static int AuxLayer => GameManager.GetInstance().AuxLayer;

    /// <summary>The point that far from one tile's centre towards another's.</summary>
    public static Vector2 Along(Tile from, Tile to, float distance) =>
        from.mCenterWorldPositon + distance * (to.mCenterWorldPositon - from.mCenterWorldPositon).NormalizedOrZero();

    public void Face(Orientation8 facing) => Logic.SetRotation(mFacing = facing);

    /// <summary>A reset turns every solid part, also that of a worm which it should leave alone.</summary>
    public void RestoreFacing() => Face(mFacing);

    /// <summary>Nobody touches it there.</summary>
    public void MoveToAuxLayer() => Logic.MoveToLayer(AuxLayer);

    public void Block(int blockedLayer)
    {
        // Repeated calls stop here, so the saved position stays the one where the block began.
        if (PhysicsLayer == blockedLayer || PhysicsLayer == AuxLayer)
            return;
        Logic.MoveToLayer(blockedLayer);
        SaveBlockStartPosition();
    }

    public void SaveBlockStartPosition() => mBlockStartPosition = Logic.GetPosition().ToVector2();

    /// <summary>Only a shell creature may push it away.</summary>
    public void RestoreToBlockStartPosition()
    {
        if (Logic.GetPosition().ToVector2() != mBlockStartPosition && !Logic.HasCollidedWith(InGameType.Sagitta))
            Logic.MoveToPosition(mBlockStartPosition, true, false);
    }

    /// <summary>One frame of waiting for its turn in a chain death.</summary>
    public void CountDownToBurst(LogicVermis head)
    {
        var (before, due) = (mCurrentTimeUntilDieByMultiExplosionStartExplode, mTimeUntilDieByMultiExplosionStartExplode);
        if (before > due)
            return;
        var now = mCurrentTimeUntilDieByMultiExplosionStartExplode += Time.Delta;
        // With due at 1 and VermisHitTime at 0.25, strike is 0.75: the frame that crosses 0.75
        // lets the killer strike, the one that reaches 1 bursts the piece. A timer that starts
        // beyond strike skips the blow but still bursts.
        var strike = due - LogicUltor.VermisHitTime;
        if (before <= strike && now > strike)
            head.LetKillerStrike(Logic);
        if (now < due)
            return;
        // Any value above due marks the burst as done, and the check at the top then returns until
        // the timer is set back.
        mCurrentTimeUntilDieByMultiExplosionStartExplode = due + 1;
        var killer = head.GetUltorWhoKilledMe() ?? head.GetSoldierWhoKilledMe();
        LogicBabas.CreateDieBaba(killer, Logic, Vector3.Zero, 0, Dice.Range(1.1f, 1.3f), 0);
        MoveToAuxLayer();
    }

    public void Vanish()
    {
        HideEffects();
        mSprite.Disable();
        MoveToAuxLayer();
    }

    /// <summary>The spider leaves nothing but goo.</summary>
    public void Splatter()
    {
        Gush(Vector2.Zero, 3);
        // Lands up to 150 away on each axis; CreateBaba makes no blob when that point is off the
        // map.
        Gush(new Vector2(Dice.Range(-150f, 150f), Dice.Range(-150f, 150f)), 2);
        Vanish();
    }

    public void StartSpinning()
    {
        // The cloud itself may play on; Spin hides it once it has ended.
        HideGiantEffects();
        // Drawn once, so that the piece keeps turning one way while Spin rolls a new speed each
        // frame. Before this the direction is 0 and nothing turns.
        mInsideVoidRotateDirection = Dice.Value > 0.5f ? 1 : -1;
        Logic.UnBlockMovement();
    }

    public void Spin()
    {
        if (mDoingKillByVoidInsideShip || HasEnded(Cloud))
            Cloud.Disable();
        mSprite.Transform.LocalAngles += new Vector3(0, 0, mInsideVoidRotateDirection * Time.Delta * Dice.Range(50f, 80f));
    }

    public void BurstAfterVoid()
    {
        mDoingKillByVoidInsideShip = true;
        MoveToAuxLayer();
        LogicBabas.CreateDieBaba(null, Logic, Vector3.Zero, 0, 1.5f, 0);
    }

    /// <summary>
    /// Undoes Spin, which adds up its turns on the sprite alone. Reset clears the sprite's local
    /// position but not its angles.
    /// </summary>
    public void Straighten() => mSprite.Transform.LocalAngles = Vector3.Zero;

    public void LeaveShip()
    {
        MoveToAuxLayer();
        HideEffects();
        // Stays over the top until SetZOrder puts the sync back among the characters' depths.
        mSync.PositionType = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
    }
}
