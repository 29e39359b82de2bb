using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the intern is heard of: steps, wading and last cries.</summary>
public partial class LogicVavove
{
    private AudioComponentAudioSource? mFxDieByFlame;
    private AudioComponentAudioSource? mFxBabas;
    private AudioComponentRandomFootStep? mFxWalk;
    private AudioComponentFadeWhenOutsideScreen? mFxInsideWaterAndMoving;
    private AudioComponentAudioSource? mFxOssos;
    private AudioComponentAudioSource? mFxDieCritA;
    private AudioComponentAudioSource? mFxDieCritB;
    private AudioComponentAudioSource? mFxDieCritC;
    private AudioComponentAudioSource? mFxBagPop;

    private void InitializeSounds()
    {
        mFxDieByFlame = Find<AudioComponentAudioSource>("FxDieByFlame");
        mFxBabas = Find<AudioComponentAudioSource>("FxDie");
        mFxWalk = Find<AudioComponentRandomFootStep>("FxWalk");
        if (GameManager.IsDLC)
            mFxInsideWaterAndMoving = Find<AudioComponentFadeWhenOutsideScreen>("FxWalkWater");
        mFxOssos = Find<AudioComponentAudioSource>("FxOssos");
        mFxDieCritA = Find<AudioComponentAudioSource>("FxMorirCritA");
        mFxDieCritB = Find<AudioComponentAudioSource>("FxMorirCritB");
        mFxDieCritC = Find<AudioComponentAudioSource>("FxMorirCritC");
        mFxBagPop = Find<AudioComponentAudioSource>("FxBagPop");
        if (mFxDieByFlame is not null)
            mFxDieByFlame.mActivatePitchVariation = true;
    }

    private T? Find<T>(string aChild) where T : class => Owner.FindChild(aChild)?.GetComponent<T>();

    public void PlayWalkOrWater()
    {
        if (IsInsideWater())
        {
            mFxWalk?.Stop();
            mFxInsideWaterAndMoving?.Play();
            return;
        }
        mFxInsideWaterAndMoving?.Stop();
        if (mFxWalk is null || mFxWalk.IsPlaying())
            return;
        mFxWalk.SetRandomTime();
        mFxWalk.Play();
    }

    public void StopWalkAndWater()
    {
        mFxWalk?.Stop();
        if (IsInsideWater() && mFxInsideWaterAndMoving is not null && !mFxInsideWaterAndMoving.IsFadingOut())
            mFxInsideWaterAndMoving.ForceFadeOut();
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mFxInsideWaterAndMoving?.ResetFadeOutAfterTime();
        mSprite.OnInsideWater();
        if (IsInShockedWater() && CanBeKilled())
            KillByShock();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        mFxWalk?.ResetFadeOutAfterTime();
        mSprite.OnOutsideWater();
    }

    private void PlayCrit()
    {
        var cry = Dice.Value switch { > 0.75f => mFxDieCritA, > 0.5f => mFxDieCritC, _ => mFxDieCritB };
        cry?.Play();
    }
}
