using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Its pictures, each with its own size.
public partial class LogicBestiola
{
    /// <summary>Scales all its pictures.</summary>
    public float mSpreiteIncr = 1.15f;

    private static readonly Vector2 sSide = new(158.5f, 117.5f);
    private static readonly Sizes sWalking = new(new(93, 113), new(92, 102), sSide);
    private static readonly Sizes sChasing = new(new(93, 138), new(93, 103), sSide);
    private static readonly Sizes sJumping = new(new(92, 138), new(92, 102), sSide);
    private static readonly Sizes sLiningUp = new(new(92, 146), new(92, 125), new(204.5f, 147));

    private readonly record struct Sizes(Vector2 Up, Vector2 Down, Vector2 Side);

    private Vector2 SpritePlace => mSprite.Transform.Position.ToVector2();

    /// <summary>Moves the picture the other way.</summary>
    private Vector2 GraphicsOffset
    {
        get => mGraphicsTileSyncInterface?.Offset ?? Vector2.Zero;
        set
        {
            if (mGraphicsTileSyncInterface is not { } sync || sync.Offset == value)
                return;
            sync.Offset = value;
            sync.UpdateGraphicsSync();
        }
    }

    private void InitializeLooks()
    {
        mSprite = Part<GraphicsSprite>();
        foreach (var pose in (string[])["Chase", "ChaseIdle"])
        {
            foreach (var turn in (string[])["TurnX", "TurnDown", "TurnDR", "TurnUR"])
                mSprite.SetSpecialTurnSize(pose + turn, new Vector2(158.5f, 173) * mSpreiteIncr);
        }
        mOriginalTrap3AnimationTime = mSprite.GetAnimationDuration("Trap3");
        InitializeDrool();
    }

    private void ResetLooks()
    {
        mSprite.SetOffset(Vector3.Zero);
        mTrapAnimationOrientation = Orientation8.Up;
    }

    private void UpdateLooks()
    {
        UpdateDrool();
        var layer = mGameManager.IsInfraredActive() ? GraphicsZ.PERSONAJES_INFRAROJOS : GraphicsZ.PERSONAJES;
        if (!IsDead() && GetGraphicsPositionParamsZ() != layer)
            SetGraphicsPositionParams(layer);
    }

    private void SetWalkAnimation() => PlayTurning("Walk", sWalking);

    private void SetIdleAnimation() => PlayTurning("Idle", sWalking);

    private void SetChaseAnimation() => PlayTurning("Chase", sChasing);

    private void SetChaseIdleAnimation() => PlayTurning("ChaseIdle", sChasing);

    private void SetLineUpIdleAnimation() => PlayLiningUp("IdleLineUp");

    private void SetLineUpWalkAnimation() => PlayLiningUp("LineUp");

    private void SetJumpStartAnimation() => PlayJumping("JumpStart", false);

    private void SetJumpAnimation() => PlayJumping("Jump", false);

    private void SetJumpCrashAnimation(bool aReversed) => PlayJumping("JumpCrash", aReversed);

    private void SetTransformToChaseAnimation() => PlayTransform("Transform", false);

    private void SetTransformToIdleAnimation() => PlayTransform("Transform", true);

    private void SetTransformToLineUpAnimation() => PlayTransform("TransformLineUp", false);

    private void SetTransformToIdleFromLineUpAnimation() => PlayTransform("TransformLineUp", true);

    private void PlayLiningUp(string animation)
    {
        if (State != LogicBestiolaState.TransformToLineUp)
            PlayTurning(animation, sLiningUp);
    }

    private void PlayTurning(string animation, Sizes sizes)
    {
        Resize(sizes);
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
    }

    private void PlayJumping(string animation, bool isReversed)
    {
        Resize(sJumping);
        mSprite.SetAnimation(animation, GetOrientation8(), isReversed, SpriteNamesOrientationMode.XUpDown);
    }

    private void PlayTransform(string animation, bool isReversed)
    {
        SetLookAtDown();
        Resize(92, 136);
        mSprite.SetAnimation(animation, isReversed);
    }

    private void PlayTrapBuilding(string animation, bool isReversed = false)
    {
        mFxMakeTrap?.Play();
        PlayTrapAnimation(animation, isReversed);
    }

    private void PlaySinking(float seconds, bool isReversed)
    {
        mFxGoInsideTrap?.Play();
        mSprite.SetAnimationTime("Trap3", seconds);
        PlayTrapAnimation("Trap3", isReversed);
    }

    private void PlayTrapAnimation(string animation, bool isReversed)
    {
        Resize(92, 112);
        mSprite.SetAnimation(animation, mTrapAnimationOrientation, isReversed, SpriteNamesOrientationMode.NoInfixButOrientate);
    }

    private void Resize(Sizes sizes)
    {
        mSprite.defaultSpritesSidesDirectionIsRight = false;
        mSprite.SetTurnSizes(sizes.Up * mSpreiteIncr, sizes.Down * mSpreiteIncr, sizes.Side * mSpreiteIncr);
    }

    private void Resize(float width, float height)
    {
        mSprite.defaultSpritesSidesDirectionIsRight = false;
        mSprite.SetSize(width * mSpreiteIncr, height * mSpreiteIncr);
    }
}
