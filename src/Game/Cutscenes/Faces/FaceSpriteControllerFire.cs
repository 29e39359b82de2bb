/*
 * Turns the signs of a spoken line into body, mouth, eyes and brows in one of three moods. Marks
 * change mood, eyes or brows, which last over later signs until toggled or until
 * OnNewAnimationString clears them; letters pick a mouth from the table of the current mood. The
 * mood also decides which names Body, Eyes and Brows give. A blink covers the eyes for the rest of
 * its sign, and EndBlink takes it off when the next one starts.
 */
namespace NightShift.Game;

/// <summary>The face of Pilot, the walking fire.</summary>
public sealed class FaceSpriteControllerFire : FaceSpriteController
{
    private enum FireMode { Normal, Triste, sonrisa }

    private enum FireOjos { Idle, Cerrados, Lado, Abajo }

    private enum FireCejas { Idle, Bajas, Sorpresa, Enfado }

    /// <summary>
    /// Indexed by FireOjos, so the order must match the enum. Abajo and Lado look alike here; the
    /// sad set tells them apart, so '$' gives lado in the normal mood and abajo_triste in the sad
    /// one.
    /// </summary>
    private static readonly string[] sEyes = [Idle, "cerrados", "lado", "lado"];
    private static readonly string[] sSadEyes = ["idle_triste", "cerrados_triste", "lado_triste", "abajo_triste"];
    private static readonly string[] sBrows = [Idle, "planas", "sorpresa", "enfado"];
    private static readonly string[] sSadBrows = ["triste2", "triste_planas", "triste1", "triste_enfado"];

    private static readonly MouthTable[] sMouths =
    [
        new($"{MouthTable.Speaking} ñW idle_dientes A idle_sonrisa1 E idle_sorpresa S idle_sonrisa2", "speak7", Idle),
        MouthTable.ForStrongMood("triste", "idle_triste"),
        MouthTable.ForMood("sonrisa", "idle_sonrisa1", "S idle_sonrisa2"),
    ];

    private FireMode mCurrentMode;
    private FireOjos mCurrentOjos;
    private FireCejas mCurrentCejas;

    /// <summary>Empty unless it blinks.</summary>
    private string mOjosToSetAfterParpadeo = "";

    private bool IsSad => mCurrentMode == FireMode.Triste;

    /// <summary>
    /// A smile has no body of its own: in mode sonrisa this is Idle, and the mood shows in the
    /// mouth table alone.
    /// </summary>
    private string Body => IsSad ? "triste" : Idle;

    private string[] Eyes => IsSad ? sSadEyes : sEyes;

    private string[] Brows => IsSad ? sSadBrows : sBrows;

    protected override void InitLayers()
    {
        mRespirationMax = 0.02f;
        AddLayers(Base, MouthLayer, EyesLayer, BrowsLayer);
    }

    public override void OnNewAnimationString()
    {
        (mCurrentMode, mCurrentOjos, mCurrentCejas) = (FireMode.Normal, FireOjos.Idle, FireCejas.Idle);
        mOjosToSetAfterParpadeo = "";
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        // Letters ask for idle eyes and brows, so those kept from earlier signs are marked before
        // the loop. EndBlink has to follow, because it resets the modifier of the eyes and sets
        // the remembered ones itself.
        if (mCurrentOjos != FireOjos.Idle)
            SetHasModifier(EyesLayer);
        if (mCurrentCejas != FireCejas.Idle)
            SetHasModifier(BrowsLayer);
        EndBlink();
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                case var letter when char.IsLetter(letter):
                    SetNormalAnimations();
                    // The mood counts as it stands at this letter: from the normal mood, "=a"
                    // speaks the a from the smiling table, "a=" from the plain one.
                    Speak(sMouths[(int)mCurrentMode], letter);
                    break;
                case '$': SetOjos(Toggled(mCurrentOjos, FireOjos.Abajo)); break;
                case '%': SetOjos(Toggled(mCurrentOjos, FireOjos.Cerrados)); break;
                case '&': SetOjos(Toggled(mCurrentOjos, FireOjos.Lado)); break;
                case ':': SetCejas(Toggled(mCurrentCejas, FireCejas.Enfado)); break;
                case ';': SetCejas(Toggled(mCurrentCejas, FireCejas.Sorpresa)); break;
                case '_': SetCejas(Toggled(mCurrentCejas, FireCejas.Bajas)); break;
                case '=': ToggleMode(FireMode.sonrisa); break;
                case '?' or '¿': ToggleMode(FireMode.Triste); break;
                case '.': Blink(); break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
    }

    private void SetNormalAnimations()
    {
        SetAnimation(Base, Body);
        SetAnimation(BrowsLayer, Brows[(int)FireCejas.Idle]);
        SetAnimation(EyesLayer, Eyes[(int)FireOjos.Idle]);
    }

    private void ToggleMode(FireMode mode)
    {
        // The mood must change first, since Body, Brows and Eyes read it. Brows and eyes are then
        // set again because the same state may have another name: Enfado goes from enfado to
        // triste_enfado. Back in Normal, the body waits for the next letter.
        mCurrentMode = Toggled(mCurrentMode, mode);
        if (mCurrentMode != FireMode.Normal)
            SetAnimation(Base, Body);
        SetCejas(mCurrentCejas);
        SetOjos(mCurrentOjos);
    }

    private void SetCejas(FireCejas brows)
    {
        mCurrentCejas = brows;
        ResetModifier(BrowsLayer);
        SetAnimation(BrowsLayer, Brows[(int)brows]);
    }

    private void SetOjos(FireOjos eyes)
    {
        mCurrentOjos = eyes;
        // During a blink, only the eyes that follow it change. In the normal mood ".$" blinks with
        // pestaneo_idle, and lado shows at the next sign.
        if (mOjosToSetAfterParpadeo.Length > 0)
        {
            mOjosToSetAfterParpadeo = Eyes[(int)eyes];
            return;
        }
        ResetModifier(EyesLayer);
        SetAnimation(EyesLayer, Eyes[(int)eyes]);
    }

    // By the state, not by the layer: that may still show the blink or the shut eyes of the line before, which have no blink.
    private void Blink()
    {
        if (mCurrentOjos == FireOjos.Cerrados)
            return;
        mOjosToSetAfterParpadeo = Eyes[(int)mCurrentOjos];
        Overrule(EyesLayer, "pestaneo_" + mOjosToSetAfterParpadeo, startsAnew: true);
    }

    private void EndBlink()
    {
        if (mOjosToSetAfterParpadeo.Length == 0)
            return;
        ResetModifier(EyesLayer);
        SetAnimation(EyesLayer, mOjosToSetAfterParpadeo);
        mOjosToSetAfterParpadeo = "";
    }
}
