/*
 * Drives the drips, splashes and floor blobs that the creature sheds, and their sound. UpdateDrool
 * is the regular step: it shows or hides mDrip by state and animation, runs a second drip on the
 * tongue, and lets mDrip call back into StartBabasAnimation and CreateFloorBaba. Big splashes are
 * made on request by other states through CreateBigBaba, which keeps the latest in
 * mCurrentBigBabas. InitializeDrool must come first, as the other methods use the parts it finds.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// It drools whenever it is excited.
public partial class LogicBestiola
{
    /// <summary>Seconds between two drips: at least the first, and up to the second more.</summary>
    public float mTimeBetweenBabasAnimation, mExtraRandomTimeBetweenBabasAnimation = 0.3f;

    /// <summary>How far a drip may be off the mouth.</summary>
    public int mBabasDisplacementMax;

    /// <summary>Where drips start when it is seen from the side.</summary>
    public Vector2 mBabasOffsetSideways = new(65, -5);

    /// <summary>Scales the splashes of a change of form and of a crash, and how high that of its blast is.</summary>
    public float mSplashScale = 1;

    private const float DroolVolume = 0.4f;
    /// <summary>
    /// From 0.4 it takes about ten drips to fall silent.
    /// </summary>
    private const float DroolVolumeLostPerDrip = 0.04f;
    private const float ScreenMargin = 88;

    private DroolDrip mDrip = null!;
    private GraphicsSprite mSpriteBabasTongue = null!;
    private AudioComponentRandomFootStep? mFxBabes;
    /// <summary>
    /// UpdateAttack makes a new splash only while this is null, so UpdateDrool clears it once the
    /// splash is disabled.
    /// </summary>
    private LogicBabas? mCurrentBigBabas;
    private bool mCreatedBigBaba;

    private bool DroolsAsItGoes => State is LogicBestiolaState.Chase or LogicBestiolaState.JumpStart or LogicBestiolaState.LineUp
        or LogicBestiolaState.LineUpFindPositionInRoom or LogicBestiolaState.JumpEnd;

    /// <summary>
    /// The named animations add changes of form that happen in states DroolsAsItGoes leaves out.
    /// </summary>
    private bool IsExcited => !IsDead()
        && (DroolsAsItGoes || mSprite.GetCurrentAnimation() is "Transform" or "TransformLineUp" or "Trap1" or "Trap2");

    private void InitializeDrool()
    {
        mFxBabes = OptionalPart<AudioComponentRandomFootStep>("FxBabes");
        mSpriteBabasTongue = Part<GraphicsSprite>("Tongue/EndTongue/GraphicsBabas");
        // The wait is passed as a function, so each call draws a new random length.
        mDrip = new DroolDrip(
            Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/GraphicsBabas"),
            () => mTimeBetweenBabasAnimation + mExtraRandomTimeBetweenBabasAnimation * Dice.Value,
            StartBabasAnimation,
            () => CreateFloorBaba(GetFloorGraphicsWorldPosition()));
    }

    private void ResetDrool()
    {
        ResetBabasVolumeFactor();
        mFxBabes?.Stop();
        mCurrentBigBabas = null;
        mDrip.HasLeftBlob = false;
    }

    private void HideDrool()
    {
        mDrip.Sprite.Disable();
        mSpriteBabasTongue.Disable();
    }

    private void UpdateDrool()
    {
        mDrip.NoticeFacing(GetOrientation8());
        if (IsExcited)
            mDrip.Show();
        else
            mDrip.Hide();
        UpdateTongueDrool();
        mDrip.Update();
        // The drips grow quieter one by one, and are news again once it has been out of sight.
        if (mFxBabes != null && mFxBabes.volumeFactor < DroolVolume
            && !CameraManager.GetInstance().IsInsideCameraZone(Place, ScreenMargin, ScreenMargin))
            ResetBabasVolumeFactor();
        if (mCurrentBigBabas != null && !mCurrentBigBabas.IsEnabled())
            mCurrentBigBabas = null;
    }

    private void UpdateTongueDrool()
    {
        // Read before the sprite is enabled, so that the first update in JumpStart starts a drip
        // at once instead of waiting for an animation to end.
        var wasShown = mSpriteBabasTongue.IsEnabled();
        mSpriteBabasTongue.SetEnabled(State == LogicBestiolaState.JumpStart);
        if (State != LogicBestiolaState.JumpStart)
            return;
        // It falls downwards however the tip is turned.
        mSpriteBabasTongue.Transform.LocalScale = mTongueSpriteEnd.Transform.LocalScale;
        mSpriteBabasTongue.Transform.Rotation = Quaternion.Identity;
        if (wasShown && !mSpriteBabasTongue.IsAnimationDone())
            return;
        DroolDrip.Play(mSpriteBabasTongue, DroolDrip.EitherSide());
        CreateFloorBaba(mSpriteBabasTongue.Transform.Position);
    }

    private void StartBabasAnimation()
    {
        PlayFxBabes();
        mDrip.Sprite.SetSize(248.16f, 212.96f);
        mSpriteBabasTongue.SetSize(270.72f, 232.32f);
        // On the move the drip hangs at the mouth, placed by the way it faces; during a change of
        // form it falls from the middle.
        var facing = DroolsAsItGoes
            ? mDrip.PlaceAt(new DroolDrip.Mouth(mBabasOffsetSideways, Front: -15, Back: 40), GetOrientation8(), mBabasDisplacementMax)
            : mDrip.PlaceInTheMiddle();
        DroolDrip.Play(mDrip.Sprite, facing);
        DroolDrip.Play(mSpriteBabasTongue, facing);
    }

    private void UpdateTransformDrool()
    {
        // One splash for each change of form, from frame 3 on; the flag blocks another until it is
        // cleared.
        if (mCreatedBigBaba || mSprite.GetCurrentFrame() <= 2)
            return;
        CreateBigBaba(0.7f * mSplashScale, 0, 65 * mSplashScale, GraphicsZ.PERSONAJES);
        mCreatedBigBaba = true;
    }

    private void CreateBigBaba(float aFactor, float aOffsetX, float aOffsetY, GraphicsZ aLayer)
    {
        // Off the grid no splash is made, and the reference becomes null even if an older one is
        // still showing.
        mCurrentBigBabas = CreateBabaOnGrid(GetPosition() + new Vector3(aOffsetX, aOffsetY, 0));
        mCurrentBigBabas?.SetBigBabas(aFactor, 0, aLayer);
    }

    private void CreateFloorBaba(Vector3 aPosition) => CreateBabaOnGrid(aPosition)?.SetAsFuraxFloorBabas();

    private LogicBabas? CreateBabaOnGrid(Vector3 position) =>
        mTilemapModule.CheckPosition(position.ToVector2()) ? LogicBabas.CreateNewBaba(position) : null;

    private void ResetBabasVolumeFactor() => SetDroolVolume(DroolVolume);

    private void PlayFxBabes()
    {
        // Inside a duct a drip makes no sound and costs no volume either.
        if (mFxBabes == null || IsDuct(GetCurrentTile()))
            return;
        SetDroolVolume(MathF.Max(mFxBabes.volumeFactor - DroolVolumeLostPerDrip, 0));
        mFxBabes.PlayOneMoreAndStop();
    }

    private void SetDroolVolume(float volume)
    {
        // Both factors are kept equal, since PlayFxBabes and UpdateDrool read back only
        // volumeFactor.
        if (mFxBabes != null)
            mFxBabes.volumeFactor = mFxBabes.volumeFactorMetallicSteps = volume;
    }
}
