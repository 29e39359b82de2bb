/*
 * Shows a man with two moods besides his normal one, using layers for body, mouth, brows and lids.
 * Marks toggle the mood, held brows or shut eyes, which stay on for later signs; a letter then
 * sets the body and speaks from the mood's mouth table. Mood and held brows exclude each other:
 * entering a mood drops the brows, and brow marks do nothing until it ends. OnNewAnimationString
 * brings back the normal face.
 */
namespace NightShift.Game;

/// <summary>The face of the intern's boss.</summary>
public sealed class FaceSpriteControllerProfessorOstrak : FaceSpriteController
{
    private enum ProfessorOstrakMode { Normal, Enfadado, Sorprendido }

    private const string Lids = "cerrarojos";
    private const string Frown = "fruncir";

    /// <summary>
    /// Indexed by ProfessorOstrakMode, like sMouths; a new mood needs an entry at the same place in
    /// both.
    /// </summary>
    private static readonly string[] sBodies = [Idle, "enfadado", "sorpresa"];

    private static readonly MouthTable[] sMouths =
    [
        new($"{MouthTable.Speaking} ñRW idle_dientes", "speak7", Idle),
        MouthTable.ForStrongMood("enfadado", "idle_enfadado", "RW idle_enfadado2"),
        MouthTable.ForMood("sorpresa", "idle_sorpresa",
            "E idle_sorpresa_bocabiera2 R idle_sorpresa_bocabiera3 W idle_sorpresa_bocabiera"),
    ];

    private ProfessorOstrakMode mCurrentMode;
    private bool mOjosCerrados;

    /// <summary>Brows that are held; none when they follow the speech.</summary>
    private string mBrows = "";

    protected override void InitLayers()
    {
        (mRespirationMax, mDeepBreath, mLightBreath) = (0.026f, new(2, 1), new(1.5f, 0.5f));
        mMaxEncuadre = 1.3f;
        AddLayers(Base, MouthLayer, BrowsLayer, Lids);
    }

    public override void OnNewAnimationString()
    {
        mCurrentMode = ProfessorOstrakMode.Normal;
        mOjosCerrados = false;
        mBrows = "";
    }

    /// <summary>He comes a little too near.</summary>
    public override void SetDefaultEncuadre()
    {
        // Has the common mark 4 carried out as if it stood in a line; the index is needed for the
        // call and then dropped.
        var first = 0;
        ReadCommonMark("4", ref first);
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        // Must come before the loop, since a letter asks for hidden lids and for brows of its own.
        if (mOjosCerrados)
            SetHasModifier(Lids);
        if (mBrows.Length > 0)
            SetHasModifier(BrowsLayer);
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    SetNormalAnimations(letter);
                    Speak(sMouths[(int)mCurrentMode], letter);
                    break;
                case '!' or '¡': ToggleMode(ProfessorOstrakMode.Enfadado); break;
                case '?' or '¿': ToggleMode(ProfessorOstrakMode.Sorprendido); break;
                case ':': ToggleBrows(Frown); break;
                case ';': ToggleBrows("sobera"); break;
                case '%': ToggleLids(); break;
                // On this layer Idle means shut and Hidden means open. The mark leaves
                // mOjosCerrados alone, so the eyes shut briefly and a letter in the next sign
                // opens them.
                case '.': SetAnimation(Lids, Idle); break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
    }

    private void SetNormalAnimations(char letter)
    {
        SetAnimation(Base, sBodies[(int)mCurrentMode]);
        // The moods are drawn with brows of their own.
        SetAnimation(BrowsLayer, mCurrentMode != ProfessorOstrakMode.Normal ? Hidden : letter is 'E' or 'R' ? Frown : Idle);
        SetAnimation(Lids, Hidden);
    }

    private void ToggleMode(ProfessorOstrakMode mode)
    {
        mCurrentMode = Toggled(mCurrentMode, mode);
        // Leaving a mood changes no layer here; body and brows return with the next letter.
        if (mCurrentMode == ProfessorOstrakMode.Normal)
            return;
        // Forgetting the held brows keeps later signs from marking the layer for them, and they do
        // not come back after the mood.
        mBrows = "";
        Overrule(BrowsLayer, Hidden);
    }

    private void ToggleBrows(string brows)
    {
        if (mCurrentMode != ProfessorOstrakMode.Normal)
            return;
        ResetModifier(BrowsLayer);
        // The same mark twice lets go, another one replaces: ':' holds fruncir, ';' then holds
        // sobera, and a second ';' holds nothing.
        mBrows = mBrows == brows ? "" : brows;
        if (mBrows.Length > 0)
            SetAnimation(BrowsLayer, mBrows);
    }

    private void ToggleLids()
    {
        ResetModifier(Lids);
        mOjosCerrados = !mOjosCerrados;
        SetAnimation(Lids, mOjosCerrados ? Idle : Hidden);
    }
}
