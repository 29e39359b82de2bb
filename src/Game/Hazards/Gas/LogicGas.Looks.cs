/*
 * Draws one tile of gas through its stages: billowing in, idling, ending and exploding. Each Show
 * method sets size, offset and angle, starts the animations, and calls HideInDuct after enabling
 * sprites, so that a tile inside a duct is hidden again. mStartOrientation and
 * mIsGasFountainInitGas, set by SetGasParams, steer the start and the idle look and so must be set
 * before them. LateUpdateComponent keeps the wall sprite on the main one and updates the door cut.
 * Animations go through Play, which varies their timing.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The main sprite is the haze over whoever stands in the gas. Rim and body follow it on the floor, all rims behind all
// bodies, so that the tiles join into one cloud.
public partial class LogicGas
{
    private const float Lift = 18.5f;
    private const string FountainAnimation = "GasIdleGasFountain";

    private static readonly string[] sMarks = ["Skull", "Curl", "Bubbles"];
    private static readonly Vector3 sBeforeGrate = new(0, 0, -30);

    public float mBaseSizeX = 206;
    public float mBaseSizeY = 186;
    /// <summary>
    /// Room above the base size: with the defaults a tile is 206 to 248 wide and 186 to 228 high.
    /// </summary>
    public float mVariation = 42;

    /// <summary>The greater, the slower it billows and fades.</summary>
    public float mAnimationSpeedFactor = 1.85f;

    /// <summary>The greater, the slower it comes in, and so spreads.</summary>
    public float mAnimationSpeedFactorExpand = 1;

    private GraphicsSprite mSprite = null!;

    /// <summary>Creeps up the wall or the closed door behind the tile.</summary>
    private GraphicsSprite mSpriteOver = null!;

    /// <summary>What rises from gas that kills, and the fireball.</summary>
    private GraphicsSprite mSpriteMark = null!;

    /// <summary>
    /// Created in InitializeLooks, which must therefore run before SetIsEnterVentilationUp or any
    /// Show method. It also carries whether the gas lies behind a grate.
    /// </summary>
    private DoorCut mDoorCut = null!;
    private Orientation8 mAnimationOrientation;

    /// <summary>The way the gas came in.</summary>
    private Orientation8 mStartOrientation;

    private bool mIsGasFountainInitGas;
    private bool mEnableSpriteOver;
    private bool mStartLittle;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mSpriteOver.IsEnabled())
            mSpriteOver.Transform.Position = mSprite.Transform.Position;
        CheckTruncate(State);
    }

    public void SetOverSpriteEnabled(bool aIsEnabled) => mEnableSpriteOver = aIsEnabled;

    public void SetStartLittle(bool aIsLittle) => mStartLittle = aIsLittle;

    public bool NeedsToStartLittle(Tile aTile) => false;

    public void SetIsEnterVentilationUp() => mDoorCut.IsBehindGrate = true;

    public void SetGasParams(Orientation8 aStartOrientation, bool aIsGasFountainInitGas)
    {
        mStartOrientation = aStartOrientation;
        mIsGasFountainInitGas = aIsGasFountainInitGas;
        // Gas at a fountain is flatter; RandomizeSize and UpdateSize both work from this base, so
        // it takes effect when they next run.
        mBaseSizeY = aIsGasFountainInitGas ? 150 : 186;
    }

    /// <summary>A fountain opens onto gas that is already there.</summary>
    public void ChangeStartOrientation(Orientation8 aOrientation)
    {
        mIsGasFountainInitGas = true;
        // Only two facings are used: Down counts as Left, and anything else, diagonals included,
        // as Right.
        mAnimationOrientation = aOrientation is Orientation8.Down or Orientation8.Left ? Orientation8.Left : Orientation8.Right;
        TurnAwayFromFountain();
        Loop(mSprite, FountainAnimation);
        Loop(mSpriteOver, FountainAnimation);
    }

    public void UpdateSize()
    {
        var least = new Vector2(mBaseSizeX, mBaseSizeY);
        // Keeps each side between its base and base plus mVariation. A tile that started little,
        // 135.6 high, is brought up to 186 here.
        mSprite.SetSize(Vector2.Clamp(mSprite.GetSize(), least, least + new Vector2(mVariation)));
        mSpriteOver.SetSize(Vector2.Clamp(mSpriteOver.GetSize(), least, least + new Vector2(mVariation)));
    }

    private void InitializeLooks()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mSpriteMark = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Mark");
        mDoorCut = new DoorCut(mSprite, LetsThrough);
    }

    private void RandomizeSize()
    {
        // Only the facing is random; the size follows from the fields. By default it is 227 by
        // 207, or 227 by 135.6 when starting little.
        mAnimationOrientation = Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left;
        var size = new Vector2(mBaseSizeX + 0.5f * mVariation, mBaseSizeY + (mStartLittle ? -1.2f : 0.5f) * mVariation);
        mSprite.SetSize(size);
        mSpriteOver.SetSize(size);
    }

    private void ShowStart()
    {
        mSprite.Enable();
        // A diagonal matches no case and keeps the offset and angle the sprite had before.
        switch (mStartOrientation)
        {
            case Orientation8.Up: Place(new Vector3(Lift, 0, 0), 90); break;
            case Orientation8.Right: Place(new Vector3(0, Lift, 0), 0); break;
            case Orientation8.Down: Place(new Vector3(0, -Lift, 0), 270); break;
            case Orientation8.Left: Place(new Vector3(0, -Lift, 0), 180); break;
        }
        PlayStart(mSprite, "Start");
        mSpriteOver.Disable();
        mSpriteMark.Disable();
        // Comes after Enable, or the sprite would show inside a duct.
        HideInDuct();
        CheckTruncate(LogicGasState.Start);
    }

    // A fountain's animation loops, so there the clock decides.
    private bool HasBillowedIn() => mSprite.IsAnimationDone()
        || (mSprite.GetCurrentAnimation() == FountainAnimation && currentTimeToExpandGas >= mSprite.GetAnimationDuration("Start"));

    private void ShowIdle()
    {
        // Cleared before RandomizeSize reads it, so the idle gas gets its full height.
        mStartLittle = false;
        mDoorCut.IsCut = false;
        RandomizeSize();
        // Fountain gas sits unshifted and is then turned by the way it came in; all other gas
        // idles upright.
        Place(mIsGasFountainInitGas ? Vector3.Zero : new Vector3(0, Lift, 0), 0);
        if (mIsGasFountainInitGas)
            TurnAwayFromFountain();
        Loop(mSprite, mIsGasFountainInitGas ? FountainAnimation : "GasIdle");
        CheckTruncate(LogicGasState.GasIdle);
        if (mEnableSpriteOver)
        {
            mSpriteOver.Enable();
            PlayStart(mSpriteOver, "ParedStart");
        }
        // Neighbours in a row or column get different marks, as a step changes the sum by 1 or 2:
        // tile (4, 1) gives 6 % 3 = 0, "Skull", and (5, 1) gives "Curl". The sum must not be
        // negative, because the remainder would be too and could not serve as an index.
        if (mDoorCut.IsBehindGrate)
            ShowMark("Leak", Dice.Range(1.2f, 1.5f));
        else if (GetCurrentTile() is { } tile)
            ShowMark(sMarks[(tile.mPosX + 2 * tile.mPosY) % sMarks.Length], Dice.Range(2.2f, 3.4f));
        HideInDuct();
    }

    private void ShowEnd()
    {
        // Undoes the turn that fountain gas had while idling, so the end plays upright.
        Turn(0);
        PlayEnd(mSprite);
        PlayEnd(mSpriteOver);
        mSpriteMark.Disable();
        CheckTruncate(LogicGasState.End);
        HideInDuct();
    }

    private void ShowBlast()
    {
        // Reuses the mark's sprite, so the blast replaces whatever mark was rising.
        ShowMark("Blast", Dice.Range(0.5f, 0.62f));
        HideInDuct();
    }

    private void ShowMark(string animation, float seconds)
    {
        mSpriteMark.Enable();
        // Behind a grate the mark is moved along z only, to be drawn in front of it. The offset is
        // set each time, so a mark elsewhere goes back to zero.
        mSpriteMark.SetOffset(mDoorCut.IsBehindGrate ? sBeforeGrate : Vector3.Zero);
        Play(mSpriteMark, animation, mAnimationOrientation, seconds, 0);
    }

    private void UpdateWallSprite()
    {
        // Acts only when an animation has run out: after "ParedStart" the idle loop takes over,
        // and after "End" the sprite is switched off, the flag being false by then.
        if (!mSpriteOver.IsEnabled() || !mSpriteOver.IsAnimationDone())
            return;
        if (mEnableSpriteOver)
            Loop(mSpriteOver, "ParedIdle");
        else
            mSpriteOver.Disable();
    }

    private void OnDoorAboveChange(bool isOpen)
    {
        // While the gas is still coming in, closing the door only sets this flag, and ShowIdle
        // raises the wall sprite later. Opening it plays the end, after which UpdateWallSprite
        // disables the sprite.
        mEnableSpriteOver = !isOpen;
        if (isOpen)
        {
            PlayEnd(mSpriteOver);
        }
        else if (State == LogicGasState.GasIdle)
        {
            mSpriteOver.Enable();
            PlayStart(mSpriteOver, "ParedStart");
            HideInDuct();
        }
    }

    /// <summary>
    /// The Show methods pass the state they are entering, so the cut does not depend on State
    /// having changed already. Only Start makes a difference to it.
    /// </summary>
    private void CheckTruncate(int state) => mDoorCut.Update(state == LogicGasState.Start, mStartOrientation);

    private void HideInDuct()
    {
        if (mDoorCut.IsHiddenInDuct(GetCurrentTile()))
            HideSprites();
        // A grate hides the floor: there the gas shows by what leaks through it.
        foreach (var onFloor in mDoorCut.IsBehindGrate ? mSprite.mSpritesToFollow : [])
            onFloor.Disable();
    }

    private void HideSprites()
    {
        mSprite.Disable();
        mSpriteOver.Disable();
        mSpriteMark.Disable();
    }

    private void TurnAwayFromFountain()
    {
        // Angles run counterclockwise from up, which is why Right is 270 and Left is 90.
        switch (mStartOrientation)
        {
            case Orientation8.Up: Turn(0); break;
            case Orientation8.Right: Turn(270); break;
            case Orientation8.Down: Turn(180); break;
            case Orientation8.Left: Turn(90); break;
        }
    }

    private void Place(Vector3 offset, float degrees)
    {
        mSprite.SetOffset(offset);
        Turn(degrees);
    }

    private void Turn(float degrees)
    {
        mSprite.Transform.LocalAngles = new Vector3(0, 0, degrees);
        // Rim and body get the same angle as the haze, or the layers of one tile would come apart.
        foreach (var follower in mSprite.mSpritesToFollow)
            follower.Transform.LocalAngles = new Vector3(0, 0, degrees);
    }

    /// <summary>
    /// By default 0.35 to 0.45 seconds. Gas without the fountain animation has billowed in when
    /// this ends, so a greater factor delays it.
    /// </summary>
    private void PlayStart(GraphicsSprite sprite, string animation) =>
        Play(sprite, animation, Orientation8.Right, 0.4f * mAnimationSpeedFactorExpand, 0.1f);

    private void PlayEnd(GraphicsSprite sprite) => Play(sprite, "End", mAnimationOrientation, 0.4f * mAnimationSpeedFactor, 0.1f);

    private void Loop(GraphicsSprite sprite, string animation)
    {
        // With the default factor a fountain loop takes about 0.44 seconds and any other about
        // 1.18.
        var (share, jitter) = animation == FountainAnimation ? (0.24f, 0.035f) : (0.64f, 0.1f);
        Play(sprite, animation, mAnimationOrientation, share * mAnimationSpeedFactor, jitter);
        // A random first frame keeps tiles that begin together from moving in step.
        sprite.SetRandomFrame();
    }

    /// <summary>No two tiles keep the same time, or the cloud would pulse.</summary>
    private static void Play(GraphicsSprite sprite, string animation, Orientation8 facing, float seconds, float jitter)
    {
        // The jitter is the full width of the spread: for a Dice.Value from 0 to 1, a jitter of
        // 0.1 shifts the time by at most 0.05 either way, and 0 leaves it exact.
        sprite.SetAnimationTime(animation, seconds + (Dice.Value - 0.5f) * jitter);
        sprite.SetAnimation(animation, facing);
    }
}
