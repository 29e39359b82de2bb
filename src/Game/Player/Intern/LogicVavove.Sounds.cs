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
        mFxDieByFlame = OptionalPart<AudioComponentAudioSource>("FxDieByFlame");
        mFxBabas = OptionalPart<AudioComponentAudioSource>("FxDie");
        mFxWalk = OptionalPart<AudioComponentRandomFootStep>("FxWalk");
        if (GameManager.IsDLC)
            mFxInsideWaterAndMoving = OptionalPart<AudioComponentFadeWhenOutsideScreen>("FxWalkWater");
        mFxOssos = OptionalPart<AudioComponentAudioSource>("FxOssos");
        mFxDieCritA = OptionalPart<AudioComponentAudioSource>("FxMorirCritA");
        mFxDieCritB = OptionalPart<AudioComponentAudioSource>("FxMorirCritB");
        mFxDieCritC = OptionalPart<AudioComponentAudioSource>("FxMorirCritC");
        mFxBagPop = OptionalPart<AudioComponentAudioSource>("FxBagPop");
        if (mFxDieByFlame is not null)
            mFxDieByFlame.mActivatePitchVariation = true;
    }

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

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mFxInsideWaterAndMoving?.ResetFadeOutAfterTime();
        if (IsInShockedWater() && CanBeKilled())
            KillByShock();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        mFxWalk?.ResetFadeOutAfterTime();
    }

    private void PlayCrit()
    {
        var cry = Dice.Value switch { > 0.75f => mFxDieCritA, > 0.5f => mFxDieCritC, _ => mFxDieCritB };
        cry?.Play();
    }
}
