/*
 * Shows a face whose eyes, brows and mouth follow the signs of a line. Marks toggle shut eyes, one
 * of five brow positions or a smiling way of speaking, and these stay on until toggled or until
 * OnNewAnimationString clears them. A letter asks for idle eyes and brows and takes its mouth from
 * the plain or the smiling table. Kept eyes and brows are therefore marked before the characters
 * are read.
 */
namespace NightShift.Game;

/// <summary>The intern's face.</summary>
public sealed class FaceSpriteControllerVavove : FaceSpriteController
{
    private enum CejasMode { Normal, Sobera, Enfadado, Bajas, Duda, Sorpresa }

    /// <summary>
    /// Indexed by CejasMode, so a new mode needs its name at the same place.
    /// </summary>
    private static readonly string[] sBrows = [Idle, "sobera", "enfadado", "bajas", "duda", "sorpresa"];

    private static readonly MouthTable sPlain = new($"""
        {MouthTable.Speaking} j idle_bocabierto m speak14 n speak13 s -speak2 u speakfast5 ñ idle_dientes
        A idle_smile1 D idle_smile_dientes E idle_bocabierto F idle_smile_bocabierto S idle_smile2 W idle_dientes
        """, Idle, Idle);

    /// <summary>
    /// Case matters: the small letters, ñ included, are shared out among two speaking mouths and
    /// their minus forms, while the capitals listed hold a still smile.
    /// </summary>
    private static readonly MouthTable sSmiling = new("""
        achknwy speak_smile2 diorzñ -speak_smile2 bglqstv speak_smile1 efjmpux -speak_smile1
        AQ idle_smile1 DE idle_smile_dientes FR idle_smile_bocabierto SW idle_smile2
        """, Idle, Idle);

    private bool mOjosCerrados;
    private bool mIsSmileMode;
    private CejasMode mCejasMode;

    protected override void InitLayers()
    {
        (mRespirationMax, mDeepBreath, mLightBreath) = (0.024f, new(1.8f, 0.8f), new(1.2f, 0.6f));
        AddLayers(Base, EyesLayer, BrowsLayer, MouthLayer);
    }

    public override void OnNewAnimationString()
    {
        mCejasMode = CejasMode.Normal;
        mOjosCerrados = mIsSmileMode = false;
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        if (mOjosCerrados)
            SetHasModifier(EyesLayer);
        if (mCejasMode != CejasMode.Normal)
            SetHasModifier(BrowsLayer);
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    SetAnimation(EyesLayer, Idle);
                    SetAnimation(BrowsLayer, Idle);
                    // The table is chosen at the letter, so '=' affects just what comes after it:
                    // from plain speech, "a=b" speaks the a plainly and the b with a smile.
                    Speak(mIsSmileMode ? sSmiling : sPlain, letter);
                    break;
                case '!' or '¡': ToggleBrows(CejasMode.Enfadado); break;
                case '?' or '¿': ToggleBrows(CejasMode.Duda); break;
                case ':': ToggleBrows(CejasMode.Sorpresa); break;
                case ';': ToggleBrows(CejasMode.Sobera); break;
                case '_': ToggleBrows(CejasMode.Bajas); break;
                case '%': ToggleEyes(); break;
                // Leaves mOjosCerrados alone, so the eyes are not marked as kept at the next sign
                // and a letter there opens them.
                case '.': SetAnimation(EyesLayer, "cerrados"); break;
                case '=': mIsSmileMode = !mIsSmileMode; break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
    }

    private void ToggleBrows(CejasMode mode)
    {
        // The layer may still be marked for the old brows, so it is reset before it takes new
        // ones. If the same mark switches them off, nothing is set, and the idle brows come with
        // the next letter.
        ResetModifier(BrowsLayer);
        mCejasMode = Toggled(mCejasMode, mode);
        if (mCejasMode != CejasMode.Normal)
            SetAnimation(BrowsLayer, sBrows[(int)mode]);
    }

    private void ToggleEyes()
    {
        ResetModifier(EyesLayer);
        mOjosCerrados = !mOjosCerrados;
        // Sets the open eyes at once too, without waiting for a letter as the brows do.
        SetAnimation(EyesLayer, mOjosCerrados ? "cerrados" : Idle);
    }
}
