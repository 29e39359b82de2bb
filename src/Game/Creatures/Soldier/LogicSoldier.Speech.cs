/*
 * Plays a guard's phrases as Lua scripts and keeps the id of the one that counts as being said in
 * mText, where an empty string means silence. LoadPhrases picks the set for his voice,
 * InitializeLua hands it to the Lua module, and SayPhrase starts and stops single scripts by name.
 * KeepWatch runs UpdateTextTime while he lives, which ends a phrase after mTimeShowingText
 * seconds. mCanSpeak starts out false, so he starts no script until ResetSpeech or UnSilence has
 * run.
 */
using NightShift.Engine;

namespace NightShift.Game;

// His phrases. Each is a script.
public partial class LogicSoldier
{
    public enum SoldierType { Soldier1, Soldier2, Soldier3, Soldier4 }

    private const string FoundIntern = "FoundIntern";
    private const string LostIntern = "LostIntern";
    private const string KillIntern = "KillIntern";
    private const string AttackAlien = "AttackAlien";
    private const string DiePhrase = "Die";

    /// <summary>So far beyond the edge of the screen his last words are still heard.</summary>
    private const float Earshot = 188;

    /// <summary>Which of the four voices he has.</summary>
    public SoldierType mSoldierType;

    public bool DoNotSayTargetLost;
    public bool mCanDiePhrase = true;

    /// <summary>Seconds that a phrase counts as being said.</summary>
    public float mTimeShowingText = 2;

    private TextFile?[] mPhrases = [];

    /// <summary>The names of their scripts.</summary>
    private string?[] mPhraseScripts = [];

    private string mText = "";
    private float mCurrentTimeShowingText;
    private bool mCanSpeak;
    private bool mHasSaidFoundPhrase;
    private bool mHasSaidDiePhrase;

    private bool IsTalking => mText.Length > 0;

    public virtual void InitializeLua()
    {
        foreach (var phrase in mPhrases.OfType<TextFile>())
            LuaModule.GetInstance().ReadCode(phrase, true);
    }

    public void Silence()
    {
        mCanSpeak = false;
        mText = "";
    }

    public void UnSilence() => mCanSpeak = true;

    /// <summary>A new phrase cuts the last one short.</summary>
    public void SayPhrase(string id)
    {
        var scripts = LuaModule.GetInstance();
        // The last words are exempt from the test for blocked movement, because BlockMovement says
        // them after its base call.
        var isFree = id == DiePhrase || (!IsInsideVoid() && !IsMovementBlocked());
        if (mCanSpeak && isFree && !mGameManager.IsLoadingLevel() && GetScript(id) is { } script && !scripts.IsActiveCutscene(script))
        {
            if (mText != id && GetScript(mText) is { } last)
                scripts.StopLUA(last);
            scripts.StartExecutingLua(script, this);
        }
        // Saying the same id again leaves the clock running, so a state that repeats its phrase on
        // each update does not prolong it. The id is stored below even when no script was started,
        // so IsTalking also holds for a mute guard.
        if (mText != id)
            mCurrentTimeShowingText = 0;
        mText = id;
    }

    public override void BlockMovement()
    {
        base.BlockMovement();
        SayDiePhrase();
    }

    private void LoadPhrases()
    {
        var all = mGameManager.GetSoldierCutscenes();
        mPhrases = mSoldierType switch
        {
            SoldierType.Soldier1 => all?.Soldier1,
            SoldierType.Soldier2 => all?.Soldier2,
            SoldierType.Soldier3 => all?.Soldier3,
            SoldierType.Soldier4 => all?.Soldier4,
            _ => null,
        } ?? [];
        // Null places are kept, because GetScript finds a script by its position in the set.
        mPhraseScripts = [.. mPhrases.Select(static phrase => phrase?.Name)];
    }

    /// <summary>
    /// An id without a script, the empty one included, becomes -1, for which ElementAtOrDefault
    /// gives null, as it does for a place beyond the end of the set.
    /// </summary>
    private string? GetScript(string id) => mPhraseScripts.ElementAtOrDefault(id switch
    {
        FoundIntern => SoldierCutscenes.SeeIntern,
        LostIntern => SoldierCutscenes.InternEscape,
        KillIntern => SoldierCutscenes.InternKill,
        AttackAlien => SoldierCutscenes.ShootAlien,
        DiePhrase => SoldierCutscenes.Death,
        _ => -1,
    });

    private void ResetSpeech()
    {
        mHasSaidDiePhrase = false;
        mText = "";
        mCanSpeak = true;
    }

    // Also for a silenced guard: between rooms he would wait for the end of his phrase for ever.
    private void UpdateTextTime()
    {
        if (!IsTalking)
            return;
        mCurrentTimeShowingText += Time.Delta;
        if (mCurrentTimeShowingText >= mTimeShowingText)
            SayPhrase("");
    }

    private void SayDiePhrase()
    {
        if (!mCanDiePhrase || mHasSaidDiePhrase)
            return;
        // Set before the camera test, so a death out of earshot uses up the phrase too, until
        // ResetSpeech.
        mHasSaidDiePhrase = true;
        if (CameraManager.GetInstance().IsInsideCameraZone(GetPosition().ToVector2(), Earshot, Earshot))
            SayPhrase(DiePhrase);
    }
}
