/*
 * Animates a face that switches between man and monster in the middle of a line. Marks turn him,
 * set brows or anger, or start the drool; a letter sets base and brows for the current version and
 * then the mouth. InVersion gives the monster's names for base and brows, while the mouths come
 * from separate tables. The drool runs on a counter that goes down with the characters read, and
 * as a monster he may also start it by chance when he speaks.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The chief after the yoghurt: man one moment, drooling monster the next.</summary>
public sealed class FaceSpriteControllerProfessorOstrakMutante : FaceSpriteController
{
    private enum Version { Normal, Mutante }

    private enum Mode { Normal, Enfadado }

    private enum Cejas { Idle, Sorpresa, Enfado }

    private const string Drool = "babas", DroolA = "babas_a", DroolB = "babas_b";
    private const int DroolLength = 3;
    /// <summary>
    /// The chance for each of the two kinds of drool, so a letter that may start one does so at
    /// twice this value.
    /// </summary>
    private const float DroolChance = 0.15f;

    private static readonly string[] sBrows = [Idle, "sorpresa", "enfado"];

    private static readonly MouthTable _animNormal = new(
        $"{MouthTable.Keyboard()} W idle_dientes E idle_sonrisa", "speakslow1", Idle);

    private static readonly MouthTable _animEnfado = new(
        $"{MouthTable.Keyboard("_enfado")} klñ speakslow_enfado4 m speak_enfado12 W idle_enfado1", "speakslow_enfado1", "idle_enfado");

    // The monster's grin is part of its base.
    private static readonly MouthTable _animMutante = new($"""
        QWE {Hidden} qwerxcv speakfastmutante1 tyughm speakfastmutante2 iopj speakslowmutante1
        klñ speakslowmutante2 azsdfbn speakmutante1
        """, "speakslowmutante1", "speakslowmutante1");

    private Version _version;
    private Mode _mode;
    private Cejas _cejas;

    /// <summary>Characters of the code, marks included, until he stops drooling.</summary>
    private int babasframescount;

    /// <summary>
    /// Stays set until the first letter of a line has been spoken, so that this letter starts no
    /// drool by chance; marks do not clear it.
    /// </summary>
    private bool mFirstFrame;

    private bool IsMonster => _version == Version.Mutante;

    protected override void InitLayers()
    {
        mRespirationMax = 0.02f;
        AddLayers(Base, MouthLayer, BrowsLayer, Drool);
    }

    public override void OnNewAnimationString()
    {
        (_version, _mode, _cejas) = (Version.Normal, Mode.Normal, Cejas.Idle);
        Overrule(Drool, Idle);
        mFirstFrame = true;
        babasframescount = 0;
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        if (_cejas != Cejas.Idle)
            SetHasModifier(BrowsLayer);
        for (var i = 0; i < aFace.Length; i++)
        {
            // Counts before the character is handled, so the one that starts the drool is not
            // counted. After ",abc" the counter goes 3, 2, 1, 0, and the drool ends just before c
            // is spoken.
            if (babasframescount > 0 && --babasframescount == 0)
                SetAnimation(Drool, Idle);
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter): Say(letter); break;
                case '!' or '¡': Turn(); break;
                case ',': StartDrool(DroolB); break;
                case '.': StartDrool(DroolA); break;
                case ';': SetCejas(Toggled(_cejas, Cejas.Sorpresa)); break;
                case '=':
                    _mode = Toggled(_mode, Mode.Enfadado);
                    // Anger takes the brows along both ways: ending it sets them to Idle, even if
                    // ';' had raised them meanwhile.
                    SetCejas(_mode == Mode.Enfadado ? Cejas.Enfado : Cejas.Idle);
                    break;
                case '<': mNextBocaIsReversed = true; break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
    }

    /// <summary>
    /// The suffix is simply appended, so every base and brow name passed in needs a drawing with
    /// it: enfado becomes enfadomutante.
    /// </summary>
    private string InVersion(string animation) => IsMonster ? animation + "mutante" : animation;

    private void Say(char letter)
    {
        SetAnimation(Base, InVersion(Idle));
        SetAnimation(BrowsLayer, InVersion(Idle));
        // The monster has one table for both modes; _mode is kept, and an angry man is angry again
        // when he turns back.
        Speak(IsMonster ? _animMutante : _mode == Mode.Enfadado ? _animEnfado : _animNormal, letter);
        if (IsMonster && !mFirstFrame && babasframescount < 1)
            DroolByChance(_animMutante[letter].Animation);
        mFirstFrame = false;
    }

    private void Turn()
    {
        _version = Toggled(_version, Version.Mutante);
        SetAnimation(Base, InVersion(Idle));
        // The monster's resting base already has its mouth, so the one left from the man must go.
        // Turning back leaves the mouth to the next letter.
        if (IsMonster)
            SetAnimation(MouthLayer, Hidden);
        // His brows turn with him, or the one would wear the other's.
        SetCejas(_cejas);
    }

    private void SetCejas(Cejas brows)
    {
        _cejas = brows;
        Overrule(BrowsLayer, InVersion(sBrows[(int)brows]));
    }

    private void DroolByChance(string mouth)
    {
        // Slow and hidden mouths start no drool: k gives speakslowmutante2 and is left out, a
        // gives speakmutante1 and may.
        if (mouth == Hidden || mouth.Contains("slow", StringComparison.Ordinal))
            return;
        var luck = Dice.Value;
        // One draw decides both whether and which: 0.1 gives DroolB, 0.2 gives DroolA, and 0.5
        // gives none.
        if (luck < 2 * DroolChance)
            StartDrool(luck < DroolChance ? DroolB : DroolA);
    }

    private void StartDrool(string animation)
    {
        // A running drool is neither restarted nor made longer, whether by a mark or by chance.
        if (babasframescount > 0)
            return;
        SetAnimation(Drool, animation);
        babasframescount = DroolLength;
    }
}
