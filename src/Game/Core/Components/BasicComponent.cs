using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A piece of game behaviour on a scene object. It belongs to the <see cref="ComponentManager"/> of its kind,
/// which passes it the steps of a level's life and, while it is enabled and not paused, every frame.
/// </summary>
public abstract class BasicComponent : Component
{
    /// <summary>A pause names one layer and stops exactly the components on it.</summary>
    public enum ELayer { MENU, HUD, GAME, GAME_AND_CUTSCENES, AUDIO, NOT_AFFECTED }

    /// <summary>What pauses this component.</summary>
    public ELayer Layer = ELayer.GAME;

    /// <summary>The texts below this object follow changes of language and font.</summary>
    public bool mMightHaveTextMeshes;

    protected GameManager mGameManager = null!;
    protected ComponentManager mComponentManager = null!;
    protected GameConstants mGameConstants = null!;
    protected bool mIsPaused;
    protected bool mHasToMaintainReferenceInManagerWhenDisable;
    protected bool mIsEnabled;
    private bool mInitialized;
    private bool mNeedsToAdd;

    public virtual void Initialize()
    {
        mIsPaused = false;
        mInitialized = true;
        SetManager();
        mHasToMaintainReferenceInManagerWhenDisable = true;
        mIsEnabled = false;
        mGameManager = GameManager.GetInstance();
        mGameConstants = GameConstants.GetInstance();
    }

    /// <summary>Points <see cref="mComponentManager"/> at the manager of this kind of component.</summary>
    public abstract void SetManager();

    public virtual void OnStartLevel()
    {
        if (!mMightHaveTextMeshes)
            return;
        foreach (var text in GetComponentsInChildren<TextMesh>())
            TextModule.GetInstance().AddTextMesh(text);
    }

    public virtual void ResetToInitialLevelState() { }

    public virtual void OnEndLevel() { }

    public virtual void PreResetLevel() => Unpause();

    public virtual void ResetLevel() { }

    public virtual void PostResetLevel() { }

    public virtual void FixedUpdateComponent() { }

    public virtual void UpdateComponent() { }

    public virtual void LateUpdateComponent() { }

    public virtual bool IsEnabled() => mIsEnabled;

    /// <summary>Takes part in the frames again from the next refresh of the manager's list on.</summary>
    public virtual void Enable()
    {
        mIsEnabled = true;
        mComponentManager.AddComponent(this);
    }

    public virtual void Disable()
    {
        mIsEnabled = false;
        mComponentManager.RemoveComponent(this);
        if (mHasToMaintainReferenceInManagerWhenDisable)
            mComponentManager.AddToMaintainComponent(this);
    }

    public virtual void Suspend() { }

    public virtual void MakeInvisible() { }

    public virtual void Pause() => mIsPaused = true;

    public virtual void Unpause() => mIsPaused = false;

    public virtual bool IsPaused() => mIsPaused;

    /// <summary>Lets go of the old font.</summary>
    public virtual void SetFontToNull() { }

    /// <summary>Takes the font of the language chosen now.</summary>
    public virtual void SetNewFont() { }

    /// <summary>Components of priority 1 get a new font before those of priority 0.</summary>
    public virtual int GetSetNewFontPriority() => 0;

    public virtual void UpdateTextAfterChangeFont() { }

    public virtual void UpdateResolution() { }

    public bool IsInitialized() => mInitialized;

    public bool NeedsToAdd() => mNeedsToAdd;

    public void SetNeedsToAdd(bool aNeedsToAdd) => mNeedsToAdd = aNeedsToAdd;

    public void EnableHasToMaintainReferenceInManagerWhenDisableThis() => mHasToMaintainReferenceInManagerWhenDisable = true;

    public void DisableHasToMaintainReferenceInManagerWhenDisableThis()
    {
        mHasToMaintainReferenceInManagerWhenDisable = false;
        mComponentManager.RemoveFromComponentsToMaintain(this);
    }

    public void SetIsEnabledToFalseManually() => mIsEnabled = false;
}
