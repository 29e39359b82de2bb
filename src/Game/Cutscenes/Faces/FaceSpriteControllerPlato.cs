/*
 * Animates a machine's face from the signs of a line, on layers for rotor, eye, glitch, jets and
 * lid. BeginSign first undoes what lasted one sign and renews the modes that are still on; then
 * the characters are read in order. A letter sets jets, lid and glitch to rest, moves the eye and
 * turns the rotor, while marks toggle modes or play something once. The modes and the two
 * remembered lid animations carry state from sign to sign, and OnNewAnimationString clears them
 * for a new line.
 */
namespace NightShift.Game;

/// <summary>The face of Helpdesk: one eye behind a shutter, a rotor ("base"), jets and a screen that glitches.</summary>
public sealed class FaceSpriteControllerPlato : FaceSpriteController
{
    /// <summary>
    /// Idle leaves the rotor to the letters; NoRotation asks for a still rotor at the start of each
    /// sign. Rotate shows both in the same way.
    /// </summary>
    private enum RotationMode { Idle, Left, Right, NoRotation }

    /// <summary>
    /// GoToNormal lasts for the sign in which the eye grows back; BeginSign then turns it into
    /// Normal.
    /// </summary>
    private enum FaceMode { Normal, Small, GoToNormal }

    private enum ParpadoMode { Normal, Enfadado, MuyEnfadado, Contento, Cerrado, Abierto }

    private enum FuegoMode { No, Rojo, Fuego }

    private const string Eye = "ojo", Glitch = "interferencia", Jets = "fuego", Lid = "parpado";
    private const string Angry = "enfadado", Furious = "muyenfadado";

    /// <summary>For a letter that moves nothing.</summary>
    private const string Unmoved = "";

    private static readonly MouthTable sEye = CreateEye("", "small_once"), sSmallEye = CreateEye("small_", "big_once");

    private static readonly MouthTable sGlitches = new(
        "0 -fast2 1 idle 2 -idle 3 halfA 4 -halfA 5 halfB 6 -halfB 7 -fast1 8 fast1 9 fast2", Unmoved, Unmoved);

    private RotationMode mRotationMode;
    private FaceMode mFaceMode;
    private ParpadoMode mParpadoMode;
    private FuegoMode mFuegoMode;

    /// <summary>What the lid goes back to with the next sign; empty for nothing.</summary>
    private string mAnimationAfterAbrirOjos = "", mAnimationAfterEnfado = "";

    protected override void InitLayers() => AddLayers(Base, Eye, Glitch, Jets, Lid);

    public override float GetRespirationPerc() => 0;

    public override void OnNewAnimationString()
    {
        (mRotationMode, mFaceMode) = (RotationMode.Idle, FaceMode.Normal);
        (mParpadoMode, mFuegoMode) = (ParpadoMode.Normal, FuegoMode.No);
        mAnimationAfterAbrirOjos = mAnimationAfterEnfado = "";
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        BeginSign();
        foreach (var character in aFace)
        {
            // There is no default case, so a mark that is not listed is passed over.
            switch (character)
            {
                case var letter when char.IsLetter(letter): Say(letter); break;
                case >= '0' and <= '9':
                    var glitch = sGlitches[character];
                    SetAnimation(Glitch, glitch.Animation, glitch.Reversed, glitch.Animation == Idle ? 1 : 0);
                    break;
                case '!' or '¡': ToggleLid(ParpadoMode.Enfadado, Furious); break;
                case ':': ToggleLid(ParpadoMode.MuyEnfadado, Angry); break;
                case '=': ToggleLid(ParpadoMode.Contento, "contento"); break;
                case '$': ToggleLid(ParpadoMode.Abierto, Hidden); break;
                case '%': ToggleShut(); break;
                case '.':
                    // Remembers the lid as it is shown, not the mode, so that a blink gives back
                    // whatever it covered.
                    mAnimationAfterAbrirOjos = GetLayer(Lid).Animation;
                    Overrule(Lid, "pestaneo", startsAnew: true);
                    break;
                case ']': Flare(Furious); break;
                case '}': Flare(Angry); break;
                case '&': ToggleJets(FuegoMode.Fuego, Idle); break;
                case '_': ToggleJets(FuegoMode.Rojo, "red"); break;
                // Plays the small eye without touching mFaceMode, so the next letter still uses
                // the table of the old size.
                case '*': SetAnimation(Eye, "small_once"); break;
                case '+':
                    // The same animation serves both ways: the first '+' plays it forwards and
                    // makes the eye small, the second plays it in reverse. From GoToNormal,
                    // another '+' makes it small again.
                    mFaceMode = mFaceMode == FaceMode.Small ? FaceMode.GoToNormal : FaceMode.Small;
                    SetAnimation(Eye, "go_to_small", mFaceMode == FaceMode.GoToNormal);
                    break;
                case '<': ToggleRotation(RotationMode.Left); break;
                case '>': ToggleRotation(RotationMode.Right); break;
                case '-': ToggleRotation(RotationMode.NoRotation); break;
            }
        }
    }

    private void BeginSign()
    {
        // The order matters when both are set. After "]." over an idle lid, the blink has
        // remembered the flare and the flare has remembered idle; restoring the flare's memory
        // last leaves the lid idle. Both restores reset the modifier, so they must come before the
        // lid's mode is applied.
        RestoreLid(ref mAnimationAfterAbrirOjos);
        RestoreLid(ref mAnimationAfterEnfado);
        // A shut lid changes here from the closing movement to the still picture, so that it does
        // not close anew with each sign.
        if (mParpadoMode == ParpadoMode.Cerrado)
            SetAnimation(Lid, "cerrado");
        else if (mParpadoMode != ParpadoMode.Normal)
            SetHasModifier(Lid);
        if (mFuegoMode != FuegoMode.No)
            SetHasModifier(Jets);
        if (mFaceMode == FaceMode.GoToNormal)
            mFaceMode = FaceMode.Normal;
        if (mRotationMode != RotationMode.Idle)
            Rotate(mRotationMode);
    }

    private void Say(char letter)
    {
        SetAnimation(Jets, Hidden);
        SetAnimation(Lid, Idle);
        SetAnimation(Glitch, Hidden);
        // While the eye grows back, the table's answer is ignored, or a letter in the same sign
        // would cut the movement short.
        var eye = (mFaceMode == FaceMode.Small ? sSmallEye : sEye)[letter];
        if (mFaceMode != FaceMode.GoToNormal && eye.Animation != Unmoved)
            SetAnimation(Eye, eye.Animation, eye.Reversed);
        // Letters outside both lists stop the rotor if they are ASCII. Others, such as á, leave it
        // as it is.
        if ("BEGHKNPRbeghknpr".Contains(letter))
            Rotate(RotationMode.Right);
        else if ("JLMTYjlmtyñ".Contains(letter))
            Rotate(RotationMode.Left);
        else if (char.IsAsciiLetter(letter))
            Rotate(RotationMode.NoRotation);
    }

    private void Rotate(RotationMode way)
    {
        if (way is RotationMode.Left or RotationMode.Right)
            SetAnimation(Base, "rotor", way == RotationMode.Left, 1);
        else
            SetAnimation(Base, Idle);
    }

    private void ToggleRotation(RotationMode mode)
    {
        mRotationMode = Toggled(mRotationMode, mode);
        ResetModifier(Base);
        Rotate(mRotationMode);
    }

    private void ToggleLid(ParpadoMode mode, string animation)
    {
        mParpadoMode = Toggled(mParpadoMode, mode);
        // When the mode goes off, no animation is set: the modifier is gone, and the next letter
        // asks for the idle lid.
        ResetModifier(Lid);
        if (mParpadoMode != ParpadoMode.Normal)
            SetAnimation(Lid, animation);
    }

    private void ToggleShut()
    {
        mParpadoMode = Toggled(mParpadoMode, ParpadoMode.Cerrado);
        ResetModifier(Lid);
        // Unlike the other lid modes, this one has a movement for both ways; opening is the
        // closing played in reverse.
        SetAnimation(Lid, "cerrar_parpado", mParpadoMode == ParpadoMode.Normal);
    }

    /// <summary>Anger for one sign.</summary>
    private void Flare(string animation)
    {
        // Keeps the lid from before the first flare of a sign. With "]}" over an idle lid, the
        // second flare would otherwise remember the first, and the lid would go back to anger
        // instead of idle.
        if (mAnimationAfterEnfado.Length == 0)
            mAnimationAfterEnfado = GetLayer(Lid).Animation;
        ResetModifier(Lid);
        SetAnimation(Lid, animation);
    }

    private void RestoreLid(ref string animation)
    {
        if (animation.Length == 0)
            return;
        // Resetting after the animation is set leaves the layer free for the marks and letters of
        // the new sign.
        SetAnimation(Lid, animation);
        ResetModifier(Lid);
        animation = "";
    }

    private void ToggleJets(FuegoMode mode, string animation)
    {
        mFuegoMode = Toggled(mFuegoMode, mode);
        ResetModifier(Jets);
        if (mFuegoMode != FuegoMode.No)
            SetAnimation(Jets, animation);
    }

    /// <summary>
    /// Builds the same table for either eye size; the size goes between the minus and the name, as
    /// in -small_speakfast1. The letters m, u and y show the other size once.
    /// </summary>
    private static MouthTable CreateEye(string size, string otherSize) => new($"""
        abcdgjz {size}speak1 eqt -{size}speakfast1 fhnsvx -{size}speak1 ilp -{size}speakslow1 koñ -{size}speakslow2
        muy {otherSize} rw -{size}speakfast2
        """, Unmoved, size + Idle);
}
