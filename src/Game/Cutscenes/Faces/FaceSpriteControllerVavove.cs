namespace NightShift.Game;

/// <summary>The intern's face.</summary>
public sealed class FaceSpriteControllerVavove() : FaceSpriteController(0.024f, Base, Eyes, Brows, Mouth)
{
    private const string Base = "base", Eyes = "ojos", Brows = "cejas", Mouth = "boca";
    private const string CalmBrows = "idle";

    private static readonly MouthTable sSpeaking = new(
        MouthTable.Speaking + " j idle_bocabierto m speak14 n speak13 s -speak2 u speakfast5 ñ idle_dientes", "idle");

    private static readonly MouthTable sSilent = new(
        "A idle_smile1 D idle_smile_dientes E idle_bocabierto F idle_smile_bocabierto S idle_smile2 W idle_dientes", "idle");

    private static readonly MouthTable sSmiling = new("""
        achknwy speak_smile2 diorzñ -speak_smile2 bglqstv speak_smile1 efjmpux -speak_smile1
        AQ idle_smile1 DE idle_smile_dientes FR idle_smile_bocabierto SW idle_smile2
        """, "idle");

    private bool mOjosCerrados;
    private bool mIsSmileMode;
    private string mBrows = CalmBrows;

    public override void OnNewAnimationString()
    {
        mBrows = CalmBrows;
        mOjosCerrados = mIsSmileMode = false;
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        bool? isReversed = null;
        if (mOjosCerrados)
            SetHasModifier(Eyes);
        if (mBrows != CalmBrows)
            SetHasModifier(Brows);
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    SetAnimation(Eyes, "idle");
                    SetAnimation(Brows, CalmBrows);
                    var mouth = FindMouth(letter);
                    SetAnimation(Mouth, mouth.Animation, isReversed ?? mouth.IsReversed);
                    break;
                case >= '0' and <= '9':
                    SetEncuadreOrTargetEncuadre(1, 1.25f, aFace, ref i);
                    break;
                case '!' or '¡': ToggleBrows("enfadado"); break;
                case '?' or '¿': ToggleBrows("duda"); break;
                case ':': ToggleBrows("sorpresa"); break;
                case ';': ToggleBrows("sobera"); break;
                case '_': ToggleBrows("bajas"); break;
                case '%':
                    ResetModifier(Eyes);
                    mOjosCerrados = !mOjosCerrados;
                    SetAnimation(Eyes, mOjosCerrados ? "cerrados" : "idle");
                    break;
                case '.': SetAnimation(Eyes, "cerrados"); break;
                case '+': DoRespiration(1.8f, 0.8f); break;
                case '-': DoRespiration(1.2f, 0.6f); break;
                case '>': isReversed = false; break;
                case '<': isReversed ??= true; break;
                case '=': mIsSmileMode = !mIsSmileMode; break;
            }
        }
    }

    private void ToggleBrows(string brows)
    {
        ResetModifier(Brows);
        if (mBrows == brows)
        {
            mBrows = CalmBrows;
            return;
        }
        mBrows = brows;
        SetAnimation(Brows, brows);
    }

    private (string Animation, bool IsReversed) FindMouth(char letter)
    {
        if (char.IsUpper(letter))
            AutoRespiration();
        return (mIsSmileMode ? sSmiling : char.IsUpper(letter) ? sSilent : sSpeaking)[letter];
    }
}
