namespace NightShift.Game;

// Its buzzing. Each buzz dies away by itself after a while, so whatever happens starts that time anew.
public partial class LogicParvus
{
    private AudioComponentFadeWhenOutsideScreen? mFxNormal, mFxExcited, mFxOnScreen, mFxJump;
    private AudioComponent? mFxEat, mFxDrool, mFxCrack;

    private void InitializeSounds()
    {
        (mFxNormal, mFxExcited) = (FindBuzz("FxBrunzirNormal"), FindBuzz("FxBrunzirExcitats"));
        (mFxOnScreen, mFxJump) = (FindBuzz("FxBrunzirSobrePantalla"), FindBuzz("FxSaltar"));
        (mFxEat, mFxDrool, mFxCrack) = (FindSound("FxAtacar"), FindSound("FxBabas"), FindSound("FxTrencarPantalla"));
    }

    private AudioComponentFadeWhenOutsideScreen? FindBuzz(string child) => OptionalPart<AudioComponentFadeWhenOutsideScreen>(child);

    private void SwitchVibrationOff()
    {
        foreach (var buzz in new[] { mFxNormal, mFxExcited, mFxJump })
            buzz?.PlayVibration = false;
    }

    private void ChangeSounds(int entered)
    {
        // Nothing else keeps a loop quiet until it plays again.
        if (entered != LogicParvusState.VavoveKilledByBugs)
            mFxOnScreen?.ForceFadeOut();
        if (IsMeal(State) || IsMeal(entered))
        {
            mFxExcited?.ResetFadeOutAfterTime();
            mFxNormal?.ResetFadeOutAfterTime();
        }
        if (entered != LogicParvusState.Attack)
            mFxEat?.Stop();
    }

    private void BuzzExcited()
    {
        mFxExcited?.Play();
        mFxNormal?.ForceFadeOut();
    }

    private void BuzzOnScreen()
    {
        mFxOnScreen?.ResetFadeOutAfterTime();
        mFxOnScreen?.Play();
    }

    private void FadeOutBuzzes()
    {
        mFxExcited?.ForceFadeOut();
        mFxNormal?.ForceFadeOut();
    }

    private void StopBuzzing()
    {
        mFxOnScreen?.Stop();
        mFxNormal?.Stop();
        mFxExcited?.Stop();
    }
}
