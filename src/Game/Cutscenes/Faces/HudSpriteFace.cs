/*
 * Joins a FaceSpriteController, which decides what each layer shows, to the sprites that draw it.
 * A face code goes through SetCurrentAnimation to the time control, which hands single signs to
 * NotifyNextFace; there the controller reads the sign and each sprite takes over its layer's
 * state. Breath and nearness run beside the signs: UpdateComponent advances them,
 * LateUpdateComponent turns them into offsets and cuts, and UpdateStuff sets the scale. Initialize
 * must come first, as it creates both the controller and the time control.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A talking face in the portrait frame: one sprite for each layer, on a child of the layer's name. What it does is
/// written beside each spoken line, see <see cref="SpriteFaceTimeControl"/>.
/// </summary>
public abstract class HudSpriteFace : HudSprite
{
    /// <summary>
    /// Offset and size are taken once, before anything moves, so each frame starts from them and no
    /// shift adds up. Show reads mLayer again after each sign, so it has to be the object the
    /// controller writes to.
    /// </summary>
    private readonly record struct SpriteInfo(
        GraphicsSprite mSprite, Vector3 mInitOffsetBase, Vector2 mInitSize, FaceSpriteController.FaceAnimationInfo mLayer);

    // The head stands at the lower edge: nearer means further down.
    private const float ShiftByZoom = 2 / 3f;

    private readonly List<SpriteInfo> mSpriteList = [];
    private SpriteFaceTimeControl mSpriteFaceTimeControl = null!;
    private FaceSpriteController mSpriteController = null!;
    /// <summary>
    /// Size of the first layer; shifts and cuts are shares of it.
    /// </summary>
    private Vector2 mInitSizeBase;

    /// <summary>Calls <see cref="AddLayersOf"/> with whoever moves this face.</summary>
    protected abstract void InitLayers();

    /// <summary>
    /// Must be called from InitLayers with a controller of at least one layer, since the first
    /// entry is read as the measure of the face.
    /// </summary>
    protected void AddLayersOf(FaceSpriteController controller)
    {
        mSpriteController = controller;
        foreach (var layer in controller.Layers)
            AddSpriteLayer(layer);
        mInitSizeBase = mSpriteList[0].mInitSize;
    }

    /// <summary>The face as a whole is measured by its lowest layer.</summary>
    public override void InitializeSprite() => mSprite = SpritePart("base");

    public override void Initialize()
    {
        base.Initialize();
        // A second Initialize would otherwise add every layer twice.
        mSpriteList.Clear();
        InitLayers();
        mSpriteFaceTimeControl = new SpriteFaceTimeControl(NotifyNextFace);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mGameManager.AddSpriteFaceToUpdate(this);
    }

    /// <summary>
    /// Shows the first sign at once, without waiting for the next tick.
    /// </summary>
    public void SetCurrentAnimation(string aAnimation) => mSpriteFaceTimeControl.SetCurrentAnimation(aAnimation);

    public void CancelBlocks() => mSpriteController.CancelBlocks();

    /// <summary>How large it is in the portrait frame.</summary>
    public void SetSizeFactor(float aFactor)
    {
        Transform.LocalScale = new Vector3(aFactor);
        RecalculateInitialTransforms();
    }

    public void UpdateHasToDoInterferences() => mSpriteController.UpdateHasToDoInterferences();

    public int HasToDoInterference() => mSpriteController.HasToDoInterference();

    public int GetInterferenceNumber() => mSpriteController.GetInterferenceNumber();

    public void CancelInterferences() => mSpriteController.CancelInterferences();

    /// <summary>The frame places it.</summary>
    public override void SetPosition() { }

    /// <summary>Its layers follow the camera by themselves.</summary>
    public override void SetScale() { }

    /// <summary>After every frame.</summary>
    public void UpdateStuff()
    {
        // Width and height grow apart: at camera zoom 1, a nearness of 1.1 and an add-on of
        // (0.037, 0.07) give a scale of 1.1407 by 1.177.
        var scale = mCameraManager.mZoom * mSpriteController.GetEncuadre() * (Vector2.One + mSpriteController.GetSizeAddOnPerc());
        foreach (var layer in mSpriteList)
            layer.mSprite.Transform.LocalScale = new Vector3(scale, 1);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        // An empty code makes the time control send its resting sign "Q" as a new code.
        SetCurrentAnimation("");
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // The resting sign sent by ResetLevel goes through Show, which can enable sprites; here
        // they are turned off again.
        SetSpritesEnabled(false);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        SetSpritesEnabled(true);
        // Without this, time left from before would cut the first sign short.
        mSpriteFaceTimeControl.ResetTime();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetSpritesEnabled(false);
    }

    public override void UpdateComponent()
    {
        // Signs and breath both wait for loading, so the face doesn't run ahead of its pictures.
        if (mGameManager.HasFinishedLoadingStreamingsForShowAnimation())
        {
            mSpriteFaceTimeControl.Update(Time.Delta);
            mSpriteController.UpdateRespirationAndEncuadre(Time.Delta);
        }
        base.UpdateComponent();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateRespirationAndZoom();
    }

    /// <summary>Breath and nearness move the layers; what sinks below the frame is cut off.</summary>
    private void UpdateRespirationAndZoom()
    {
        var breath = mSpriteController.GetRespirationPerc();
        var nearness = mSpriteController.GetEncuadrePerc();
        // With an add-on of (0.037, 0.07), breath 0.01 and nearness 0.3, x is 0.0185 of the base
        // width and y is 0.035 - 0.21 = -0.175 of its height.
        var shift = mInitSizeBase * (mSpriteController.GetSizeAddOnPerc() / 2 - new Vector2(0, breath + nearness * ShiftByZoom));
        foreach (var layer in mSpriteList)
        {
            layer.mSprite.SetOffset(layer.mInitOffsetBase + new Vector3(shift, 0));
            layer.mSprite.ForceUpdateOffset();
            // The cut grows with the layer's height: at 0.31 for breath and nearness together, a
            // layer half as high as the base gets 0.155.
            layer.mSprite.Truncate((breath + nearness) * layer.mInitSize.Y / mInitSizeBase.Y, OrientationBasic.Down);
        }
    }

    private void AddSpriteLayer(FaceSpriteController.FaceAnimationInfo layer)
    {
        var sprite = SpritePart(layer.id);
        mSpriteList.Add(new SpriteInfo(sprite, sprite.defaultOffset, sprite.GetSize(), layer));
        SetSpriteAnimationTimes(sprite);
    }

    /// <summary>
    /// Fits each animation to the beat of the signs: 4 frames last two signs, about 0.44 seconds,
    /// and 5 frames last one.
    /// </summary>
    private static void SetSpriteAnimationTimes(GraphicsSprite sprite)
    {
        foreach (var animation in sprite.GetAllAnimations())
            sprite.SetAnimationTime(animation.Name, SpriteFaceTimeControl.GetTimeDependingOnNumberOfFrames(animation.FrameCount));
    }

    private void NotifyNextFace(string face, bool isNewAnimation, float timeToSkip)
    {
        if (isNewAnimation)
        {
            // Clears the state of the last code before the new sign is read.
            mSpriteController.OnNewAnimationString();
            // A code that opens with "*" starts with a camera move and keeps its nearness. The
            // index holds because a sign is never empty: it ends in a letter or is "Q".
            if (face[0] != '*')
                mSpriteController.SetDefaultEncuadre();
        }
        // Has to come before the loop, which copies the layers' new state to the sprites.
        mSpriteController.SetNextFace(face);
        foreach (var layer in mSpriteList)
            Show(layer.mSprite, layer.mLayer, timeToSkip);
    }

    private static void Show(GraphicsSprite sprite, FaceSpriteController.FaceAnimationInfo layer, float timeToSkip)
    {
        if (layer.ForceEnd)
            sprite.ForceEndAnimation();
        if (layer.Animation == FaceSpriteController.Hidden)
            sprite.Disable();
        else
        {
            sprite.Enable();
            // What plays once stays at its end for as long as the layer holds it.
            if (sprite.mLastAnimation != layer.Animation || sprite.mLastLoopReverse != layer.IsReversed)
                sprite.SetAnimation(layer.Animation, layer.IsReversed);
        }
        // Makes up for a late sign: a tick at 0.25 seconds is about 0.028 past the sign's 0.222,
        // and the picture starts that far in.
        sprite.SkipTime(timeToSkip);
    }

    private void SetSpritesEnabled(bool isEnabled)
    {
        foreach (var layer in mSpriteList)
        {
            // Hidden layers stay off even when the face is switched on, so a close-up doesn't get
            // loose features over it.
            if (isEnabled && layer.mLayer.Animation != FaceSpriteController.Hidden)
                layer.mSprite.Enable();
            else
                layer.mSprite.Disable();
        }
    }
}
