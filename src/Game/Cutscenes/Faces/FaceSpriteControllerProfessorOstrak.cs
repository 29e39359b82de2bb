namespace NightShift.Game;

/// <summary>The face of the intern's boss.</summary>
public sealed class FaceSpriteControllerProfessorOstrak() : FaceSpriteController(0.026f, Base, Mouth, Brows, Lids)
{
    private enum ProfessorOstrakMode { Normal, Enfadado, Sorprendido }

    private const string Base = "base", Mouth = "boca", Brows = "cejas", Lids = "cerrarojos";
    private const string Hidden = "hide";
    private const float Nearest = 1.3f;

    private static readonly MouthTable[] sMouths =
    [
        new(MouthTable.Speaking + " ñ idle_dientes", "speak7"),
        MouthTable.ForStrongMood("enfadado", "idle_enfadado"),
        MouthTable.ForMood("sorpresa", "idle_sorpresa"),
    ];

    private static readonly MouthTable[] sSilent =
    [
        new("RW idle_dientes", "idle"),
        new("RW idle_enfadado2", "idle_enfadado"),
        new("E idle_sorpresa_bocabiera2 R idle_sorpresa_bocabiera3 W idle_sorpresa_bocabiera", "idle_sorpresa"),
    ];

    private ProfessorOstrakMode mCurrentMode;
    private bool mOjosCerrados;

    /// <summary>Brows that are held; none when they follow the speech.</summary>
    private string mBrows = "";

    public override void OnNewAnimationString()
    {
        mCurrentMode = ProfessorOstrakMode.Normal;
        mOjosCerrados = false;
        mBrows = "";
    }

    /// <summary>He comes a little too near.</summary>
    public override void SetDefaultEncuadre() => SetEncuadreAmount(1 + (Nearest - 1) * 3 * 0.125f);

    protected override void SetNextFaceAnimation(string aFace)
    {
        bool? isReversed = null;
        if (mOjosCerrados)
            SetHasModifier(Lids);
        if (mBrows.Length > 0)
            SetHasModifier(Brows);
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    SetNormalAnimations(letter);
                    var mouth = FindMouth(letter);
                    SetAnimation(Mouth, mouth.Animation, isReversed ?? mouth.IsReversed);
                    break;
                case >= '0' and <= '9':
                    SetEncuadreOrTargetEncuadre(1, Nearest, aFace, ref i);
                    break;
                case '!' or '¡': ToggleMode(ProfessorOstrakMode.Enfadado); break;
                case '?' or '¿': ToggleMode(ProfessorOstrakMode.Sorprendido); break;
                case ':': ToggleBrows("fruncir"); break;
                case ';': ToggleBrows("sobera"); break;
                case '%':
                    ResetModifier(Lids);
                    mOjosCerrados = !mOjosCerrados;
                    SetAnimation(Lids, mOjosCerrados ? "idle" : Hidden);
                    break;
                case '.': SetAnimation(Lids, "idle"); break;
                case '+': DoRespiration(2, 1); break;
                case '-': DoRespiration(1.5f, 0.5f); break;
                case '>': isReversed = false; break;
                case '<': isReversed ??= true; break;
            }
        }
    }

    private void SetNormalAnimations(char letter)
    {
        var isCalm = mCurrentMode == ProfessorOstrakMode.Normal;
        SetAnimation(Base, mCurrentMode switch
        {
            ProfessorOstrakMode.Enfadado => "enfadado",
            ProfessorOstrakMode.Sorprendido => "sorpresa",
            _ => "idle",
        });
        // The moods are drawn with brows of their own.
        SetAnimation(Brows, !isCalm ? Hidden : letter is 'E' or 'R' ? "fruncir" : "idle");
        SetAnimation(Lids, Hidden);
    }

    private void ToggleMode(ProfessorOstrakMode mode)
    {
        if (mCurrentMode == mode)
        {
            mCurrentMode = ProfessorOstrakMode.Normal;
            return;
        }
        mCurrentMode = mode;
        mBrows = "";
        SetAnimation(Brows, Hidden);
    }

    private void ToggleBrows(string brows)
    {
        if (mCurrentMode != ProfessorOstrakMode.Normal)
            return;
        ResetModifier(Brows);
        mBrows = mBrows == brows ? "" : brows;
        if (mBrows.Length > 0)
            SetAnimation(Brows, mBrows);
    }

    private (string Animation, bool IsReversed) FindMouth(char letter)
    {
        if (!char.IsUpper(letter))
            return sMouths[(int)mCurrentMode][letter];
        AutoRespiration();
        return sSilent[(int)mCurrentMode][letter];
    }
}
