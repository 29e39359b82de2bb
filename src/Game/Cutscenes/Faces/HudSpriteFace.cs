using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A talking face in the portrait frame: one sprite for each layer, on a child of the layer's name. What it does is
/// written beside each spoken line, see <see cref="SpriteFaceTimeControl"/>.
/// </summary>
public abstract class HudSpriteFace : HudSprite
{
    private readonly record struct SpriteInfo(GraphicsSprite mSprite, Vector3 mInitOffsetBase, Vector2 mInitSize, FaceSpriteController.FaceAnimationInfo mLayer);

    // The head stands at the lower edge: nearer means further down.
    private const float ShiftByZoom = 2 / 3f;
    private const string Hidden = "hide";

    private readonly List<SpriteInfo> mSpriteList = [];
    private SpriteFaceTimeControl mSpriteFaceTimeControl = null!;
    private FaceSpriteController mSpriteController = null!;

    /// <summary>The layers from back to front, the lowest named "base", and who moves them.</summary>
    protected abstract (string[] Layers, FaceSpriteController Controller) CreateFace();

    /// <summary>The face as a whole is measured by its lowest layer.</summary>
    public override void InitializeSprite() => mSprite = SpritePart("base");

    public override void Initialize()
    {
        base.Initialize();
        (var layers, mSpriteController) = CreateFace();
        mSpriteList.Clear();
        foreach (var layer in layers)
            AddSpriteLayer(layer);
        mSpriteFaceTimeControl = new SpriteFaceTimeControl(NotifyNextFace);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mGameManager.AddSpriteFaceToUpdate(this);
    }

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
        var scale = mCameraManager.mZoom * mSpriteController.mCurrentEncuadre;
        foreach (var layer in mSpriteList)
            layer.mSprite.Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetCurrentAnimation("");
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetSpritesEnabled(false);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        SetSpritesEnabled(true);
        mSpriteFaceTimeControl.ResetTime();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetSpritesEnabled(false);
    }

    public override void UpdateComponent()
    {
        if (mGameManager.HasFinishedLoadingStreamingsForShowAnimation())
        {
            mSpriteFaceTimeControl.Update(Time.Delta);
            mSpriteController.UpdateRespirationAndEncuadre(Time.Delta);
        }
        base.UpdateComponent();
    }

    /// <summary>Breath and nearness move the layers; what sinks below the frame is cut off.</summary>
    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        var height = mSpriteList[0].mInitSize.Y;
        var breath = mSpriteController.GetRespirationPerc();
        var nearness = mSpriteController.mCurrentEncuadre - 1;
        foreach (var layer in mSpriteList)
        {
            layer.mSprite.SetOffset(layer.mInitOffsetBase - new Vector3(0, height * (breath + nearness * ShiftByZoom), 0));
            layer.mSprite.ForceUpdateOffset();
            layer.mSprite.Truncate((breath + nearness) * layer.mInitSize.Y / height, OrientationBasic.Down);
        }
    }

    private void AddSpriteLayer(string name)
    {
        var sprite = SpritePart(name);
        mSpriteList.Add(new SpriteInfo(sprite, sprite.defaultOffset, sprite.GetSize(), mSpriteController.GetLayer(name)));
        foreach (var animation in sprite.GetAllAnimations())
            sprite.SetAnimationTime(animation.Name, SpriteFaceTimeControl.GetTimeDependingOnNumberOfFrames(animation.FrameCount));
    }

    private void NotifyNextFace(string face, bool isNewAnimation, float timeToSkip)
    {
        if (isNewAnimation)
        {
            mSpriteController.OnNewAnimationString();
            if (face[0] != '*')
                mSpriteController.SetDefaultEncuadre();
        }
        mSpriteController.SetNextFace(face);
        foreach (var layer in mSpriteList)
            Show(layer.mSprite, layer.mLayer, timeToSkip);
    }

    private static void Show(GraphicsSprite sprite, FaceSpriteController.FaceAnimationInfo layer, float timeToSkip)
    {
        if (layer.Animation == Hidden)
            sprite.Disable();
        else
        {
            sprite.Enable();
            sprite.SetAnimation(layer.Animation, layer.IsReversed);
        }
        sprite.SkipTime(timeToSkip);
    }

    private void SetSpritesEnabled(bool isEnabled)
    {
        foreach (var layer in mSpriteList)
        {
            if (isEnabled && layer.mLayer.Animation != Hidden)
                layer.mSprite.Enable();
            else
                layer.mSprite.Disable();
        }
    }
}
