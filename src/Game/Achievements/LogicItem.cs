using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Something that the intern picks up for an achievement. After a death it is back, unless a checkpoint came between.</summary>
public class LogicItem : LogicGoalMarker
{
    /// <summary>Also the name of its animation.</summary>
    public enum ItemType { Libro, Cine, Musica, Videojuego, Survivor }

    private const float Size = 166;
    private const float CollectTime = 0.8f;
    private const float AnimationTimeWhenCollected = 0.15f;

    public static readonly List<LogicItem> sAllItems = [];

    public ItemType mItemType;

    /// <summary>The achievement of this level that it earns: "A", "B" or "C".</summary>
    public string mLogroId = "";

    private float mOriginalAnimationTime;
    private float mCollectTime;
    private LightController mLightController = null!;
    private bool mItemCollectedHasBeenSaved;
    private bool mHasBeenCollected;

    private string Animation => mItemType.ToString();

    public override void Initialize()
    {
        base.Initialize();
        if (mItemType == ItemType.Survivor)
            mItemType = ItemType.Libro;
        if (!mSprite.IsInitialized())
            mSprite.Initialize();
        mOriginalAnimationTime = mSprite.GetAnimationDuration(Animation);
        mLightController = AddLightController(mSprite.GetRenderer()!, mSprite.mGraphicsShaderMode);
        mLightController.SetBlinkTime(0.05f);
        mItemCollectedHasBeenSaved = false;
        sAllItems.Add(this);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mGameManager.SubscribeToInfraredChanges(this);
        // Rooms have no achievements at all.
        if (GameManager.GetLevelChapter() >= 0 && !LogrosModule.GetInstance().ExistLogro(Scenes.ActiveName, mLogroId))
            ContentProblems.Add(Owner, $"{LogrosModule.File} has no achievement '{mLogroId}' for this item");
    }

    public override void ResetToInitialLevelState()
    {
        mItemCollectedHasBeenSaved = false;
        base.ResetToInitialLevelState();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mLightController.SetLightState(LightState.Idle, Color.White);
        mSprite.Truncate(0, OrientationBasic.Down);
        mHasBeenCollected = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (!mItemCollectedHasBeenSaved)
        {
            LogrosModule.GetInstance().UnsetLogro(mLogroId);
            return;
        }
        mHasToShow = false;
        mHasBeenCollected = true;
        LogrosModule.GetInstance().SetLogro(mLogroId);
    }

    public override void OnInfraredEnabled() => SetInfraredLayer(GraphicsZ.HUD_BOTONES_ASSETS);

    /// <summary>At each checkpoint.</summary>
    public void SaveItemCollected() => mItemCollectedHasBeenSaved |= mHasBeenCollected;

    public bool HasGotItem() => mHasBeenCollected;

    /// <summary>Anybody else only makes it flicker.</summary>
    public override bool HasBeenActivated()
    {
        if (HasCollidedWith(InGameType.Vavove))
            return true;
        var light = mLightController.GetLightState();
        if (HasCollidedWith(InGameType.Any))
        {
            if (light != LightState.Blink)
                mLightController.SetLightState(LightState.Blink, Color.White);
            mLightController.SetBlinkTime(0.02f + Dice.Range(0f, 1f) * 0.2f);
        }
        else if (light is not (LightState.Idle or LightState.FadeIn))
            mLightController.SetLightState(LightState.FadeIn, Color.White);
        return false;
    }

    public override void SetSpriteAnimation()
    {
        Play(mOriginalAnimationTime);
        mSprite.SetSize(Size, Size);
    }

    public override void OnGoalReached()
    {
        mSprite.ForceEndAnimation();
        Play(mOriginalAnimationTime * AnimationTimeWhenCollected);
        mCollectTime = CollectTime;
        AudioManager.GetInstance().PlayFx("FxSetLogro");
        mHasBeenCollected = true;
        LogrosModule.GetInstance().SetLogro(mLogroId);
    }

    /// <summary>It grows to twice its size before it goes.</summary>
    public override bool HasToGoToIdle()
    {
        var size = Size * (2 - mCollectTime / CollectTime);
        mSprite.SetSize(size, size);
        mCollectTime -= Time.Delta;
        return mCollectTime < 0;
    }

    private void Play(float seconds)
    {
        mSprite.SetAnimationTime(Animation, seconds);
        mSprite.SetAnimation(Animation);
    }
}
