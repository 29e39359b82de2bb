using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Flames that are on no tile's books: the one in which a victim burns, and those that a burning spider leaves behind.
public partial class LogicFlame
{
    private const float DieFlameSize = 214;

    /// <summary>What reaches higher is drawn above everything.</summary>
    private const float DieFlameSplitHeight = 430;

    private LogicInGame? mLogicInGameToKill;
    private LogicInGame? mKiller;
    private Orientation8 mKillOrientation;
    private float mCurrentDelay;
    private float mTimeToDisappear = 0.8f;
    private float mCurrentTime;
    private bool mIsDieFlame;

    private float VictimBaseCorrection =>
        mLogicInGameToKill == null ? 0 : mLogicInGameToKill.GetGraphicsTileSync()?.BasePositionCorrectionGraphics ?? 0;

    /// <summary>The victim hears <see cref="LogicInGame.KillByFlameStart"/> now, and of the end when it has burnt.</summary>
    public static void CreateDieFlame(LogicInGame? aKiller, LogicInGame aLogicInGameToKill) =>
        CreateDieFlame(aKiller, aLogicInGameToKill, Vector3.Zero, 0, 1, 0, Vector3.Zero);

    /// <summary>The flame stays where it is lit and has the victim's size, whatever displacement and factor say.</summary>
    public static void CreateDieFlame(
        LogicInGame? aKiller, LogicInGame aPosition, Vector3 aForcedDisplacementDirection, float aForcedDisplacementSpeed,
        float aSizeFactor, float aDelay, Vector3 aOffset)
    {
        if (aKiller != null)
            CreateNewFlame(aPosition.GetPosition(), false)?.SetDieFlame(aPosition, aKiller, aDelay, aOffset);
    }

    public static void CreateAraneaChamuscadaFlame(Vector3 aPosition, float aSizeFactor, Orientation8 aOrientation) =>
        CreateNewFlame(aPosition, false)?.SetAraneaChamuscadaFlame(aSizeFactor, aOrientation);

    public void SetDieFlame(LogicInGame aLogicInGameToKill, LogicInGame aKiller, float aDelay, Vector3 aOffset)
    {
        SetTileSyncOffsets(Vector2.Zero);
        mSpriteOver.Transform.Position = mSprite.Transform.Position with { Z = mSpriteOver.Transform.Position.Z };
        UpdateTileSyncComponents();

        mLogicInGameToKill = aLogicInGameToKill;
        aLogicInGameToKill.KillByFlameStart(this, aKiller);
        mTimeToDisappear = aLogicInGameToKill.mType == InGameType.Aranea ? 1.8f : 0.8f;
        FitTo(aLogicInGameToKill.mType, aOffset);
        // A worm dies by its head.
        if (aLogicInGameToKill.mType == InGameType.VermisTail)
            mLogicInGameToKill = aLogicInGameToKill.GetHead();

        mKiller = aKiller;
        mKillOrientation = aKiller.GetOrientation8();
        mCurrentDelay = aDelay;
        mIsDieFlame = true;
        SetNewState(To(aDelay > 0 ? LogicFlameState.DieFlameDelay : LogicFlameState.DieFlameStart));
    }

    public void SetAraneaChamuscadaFlame(float aSizeFactor, Orientation8 aOrientation)
    {
        SetTileSyncOffsets(Vector2.Zero);
        SetNewState(To(LogicFlameState.AraneaChamuscadaFlame));
        RandomizeSize(new Vector2(84, 270), new Vector2(6, 8), 84);
        mSprite.SetSize(mSprite.GetSize() * aSizeFactor);
        mSprite.Transform.LocalAngles = new Vector3(0, 0, aOrientation switch
        {
            Orientation8.Up => 180,
            Orientation8.Right => 270,
            Orientation8.Left => 90,
            _ => 0,
        });
    }

    private static (Vector2 Factor, Vector2 Offset) ShapeFor(InGameType victim) => victim switch
    {
        InGameType.Sagitta or InGameType.Orbis => (new(1.4f, 1.7f), new(-22, 83)),
        InGameType.Vermis or InGameType.VermisTail => (new(1.5f, 1.7f), new(0, 100)),
        InGameType.Vavove or InGameType.Soldier or InGameType.Fire or InGameType.RandomGuy or InGameType.Warlord =>
            (new(1.3f, 1.7f), new(-22, 113)),
        InGameType.Ultor => (new(1.8f, 1.9f), new(0, 145)),
        InGameType.Furax or InGameType.BlackFurax => (new(1.1f, 1.3f), new(0, 85)),
        InGameType.Aranea => (new(1 + Dice.Value), new(0, 50)),
        _ => (Vector2.One, Vector2.Zero),
    };

    private void ResetVictim()
    {
        mCurrentTime = 0;
        mLogicInGameToKill = mKiller = null;
    }

    private void FitTo(InGameType victim, Vector3 extraOffset)
    {
        var (factor, offset) = ShapeFor(victim);
        var size = factor * DieFlameSize;
        mSprite.SetSize(size);
        mSprite.SetOffset(extraOffset + offset.ToVector3());
        var tip = victim == InGameType.Aranea ? 0 : MathF.Max(0, size.Y + mSprite.GetOffset().Y - DieFlameSplitHeight) / size.Y;
        mSpriteOver.Truncate(1 - tip, OrientationBasic.Down);
        mSprite.Truncate(tip, OrientationBasic.Up);
    }

    private void EnterDieFlameDelay()
    {
        mCollider.Enabled = false;
        mSprite.Disable();
        StandBeforeVictim();
    }

    private StatePair UpdateDieFlameDelay()
    {
        mCurrentDelay -= Time.Delta;
        return mCurrentDelay < 0 ? To(LogicFlameState.DieFlameStart) : currentState;
    }

    private void EnterDieFlameStart()
    {
        StandBeforeVictim();
        mCollider.Enabled = false;
        mSprite.SetAnimation("Burn");
        mSprite.SetRandomFrame();
    }

    private StatePair UpdateDieFlameStart()
    {
        StopForcedDisplacement();
        return To(LogicFlameState.DieFlameIdle);
    }

    private void EnterDieFlameIdle()
    {
        StandBeforeVictim();
        mCurrentTime = 0;
    }

    private StatePair UpdateDieFlameIdle()
    {
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeToDisappear ? To(LogicFlameState.DieFlameEnd) : currentState;
    }

    private void EnterDieFlameEnd()
    {
        mSpriteOver.Enable();
        SetGraphicsPositionParams(VictimBaseCorrection - 1, GraphicsZ.PERSONAJES);
        mFxFlame?.Stop();
    }

    private StatePair UpdateDieFlameEnd()
    {
        FinishVictim();
        if (mSprite.IsAnimationDone())
            return Deactivated;
        SetEndAnimation(false);
        return currentState;
    }

    private void FinishVictim()
    {
        if (mLogicInGameToKill != null)
            mLogicInGameToKill.KillByFlameEnd(this, mKiller, mKillOrientation);
    }

    // Above everything, unless that would cover somebody who stands in front.
    private void StandBeforeVictim()
    {
        mSpriteOver.Enable();
        mFxFlame?.Stop();
        var tile = GetCurrentTile();
        var isInCrowd = mTilemapModule.GetTile(tile, 0, 1) is { } above && above.IsWalkable()
            && mTilemapModule.GetTile(tile, 0, -1) is { } below && mGameManager.IsTileOccupied(below);
        if (isInCrowd || (mLogicInGameToKill != null && mLogicInGameToKill.mType == InGameType.Aranea))
            SetGraphicsPositionParams(VictimBaseCorrection - 1 - Dice.Value, GraphicsZ.PERSONAJES);
        else
            SetGraphicsPositionParams(VictimBaseCorrection - 1, GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    private void EnterScorch()
    {
        mSprite.SetAnimationTime("AraneaChamuscada", Around(0.3f, 0.4f));
        mSprite.SetAnimation("AraneaChamuscada", -1, mAnimationOrientation, true, SpriteNamesOrientationMode.NoInfixButOrientate);
        SetGraphicsPositionParams(0, GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        mFxFlame?.Stop();
    }
}
