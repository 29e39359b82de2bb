/*
 * Turns each sign of a face code into animations for four layers, in one of three views: the whole
 * figure, the mouth or the eyes. In the whole figure, mouth, eyes and brows lie over the base; in
 * a close-up the base alone carries the picture and the other three are hidden.
 * SetNextFaceAnimation reads a sign from left to right, and since many marks depend on the view,
 * their order counts. View, eyes and brows last from sign to sign until OnNewAnimationString sets
 * them back.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>The face of the Auditor. The camera can close in on his mouth or his eyes; then the base shows all of him.</summary>
public sealed class FaceSpriteControllerZizeRidu : FaceSpriteController
{
    /// <summary>
    /// The values index sMouths, so both must keep the same order.
    /// </summary>
    private enum ZizeRiduMode { Normal, ZoomBoca, ZoomOjos }

    private enum ZizeRiduOjos { Idle, Cerrados }

    /// <summary>
    /// The values index sBrows, so both must keep the same order.
    /// </summary>
    private enum ZizeRiduCejas { Idle, Sorpresa, Enfado }

    private const string Shut = "cerrados";

    private static readonly Vector2 mBaseSizeAddOnWhenZoom = new(0.037f, 0.07f), mBaseSizeAddOnWhenNotZoom = new(0.037f, 0);
    /// <summary>
    /// What a close-up hides. The base is not among them, as it shows the close-up itself.
    /// </summary>
    private static readonly string[] sFeatures = [BrowsLayer, EyesLayer, MouthLayer];
    private static readonly string[] sBrows = [Idle, "sorpresa", "enfadado"];

    /// <summary>
    /// One table for each view. Replace leaves a leading minus in front: "-speak5" becomes
    /// "-zoom_boca_speak5" and still plays backwards. The empty third table gives "zoom_ull_idle"
    /// for every letter, so the eyes' view doesn't move with speech.
    /// </summary>
    private static readonly MouthTable[] sMouths =
    [
        new($"{MouthTable.Speaking} ñ speakslow5", "speak7", Idle),
        new("""
            a speak1 b -speak5 c -speak3 dS speak3 e -speakfast1 f speak4 g speak5 h speak6 il speakslow1 jp speakslow3 mz -speak1
            n -speak6 oñ speakslow2 q speakfast1 r -speakfast2 s speak2 t speakfast3 u speakfast4 v -speak4 w speakfast2 x -speak2
            y speakfast5 k zoom_boca_idle
            """.Replace("speak", "zoom_boca_speak"), "zoom_boca_speak1", "zoom_boca_idle"),
        new("", "zoom_ull_idle", "zoom_ull_idle"),
    ];

    private ZizeRiduMode mCurrentMode;
    private ZizeRiduOjos mCurrentOjos;
    private ZizeRiduCejas mCurrentCejas;
    /// <summary>
    /// Set while the camera draws back. Until the base is no longer blocked, mCurrentMode still
    /// names the close-up.
    /// </summary>
    private bool mDoingTransitionToNormal;

    private bool IsCloseUp => mCurrentMode != ZizeRiduMode.Normal;

    protected override void InitLayers()
    {
        mRespirationMax = 0.018f;
        (mDefaultEncuadre, mMaxEncuadre) = (1.1f, 1.22f);
        // The base comes first because HudSpriteFace measures the face by the first layer.
        AddLayers(Base, MouthLayer, EyesLayer, BrowsLayer);
    }

    public override void OnNewAnimationString()
    {
        (mCurrentMode, mCurrentOjos, mCurrentCejas) = (ZizeRiduMode.Normal, ZizeRiduOjos.Idle, ZizeRiduCejas.Idle);
        mDoingTransitionToNormal = false;
        // A line that is cut short in a move of the camera would leave that behind the next line's eyes and mouth.
        ResetBlocked(Base);
    }

    protected override void SetNextFaceAnimation(string aFace)
    {
        // Nearer than 7 he does not fit into the frame.
        aFace = aFace.Replace('8', '7').Replace('9', '7');
        // Comes before the marks, so that a finished move back already counts as the whole figure
        // when they are read.
        BeginSign();
        for (var i = 0; i < aFace.Length; i++)
        {
            switch (aFace[i])
            {
                // The letter ends a sign, so the mouth is chosen after the marks before it have
                // changed the view.
                case var letter when char.IsLetter(letter): Say(letter); break;
                // Digits do nothing in a close-up; otherwise they go on to ReadCommonMark.
                case >= '0' and <= '9' when IsCloseUp: break;
                case '!': CutTo(ZizeRiduMode.ZoomBoca); break;
                case '$': CutTo(ZizeRiduMode.ZoomOjos); break;
                case '=': ZoomOnMouth(); break;
                case '&' when mCurrentMode == ZizeRiduMode.ZoomBoca: MoveTo(ZizeRiduMode.ZoomOjos, "zoom_in_ull", 1); break;
                case '&' when mCurrentMode == ZizeRiduMode.ZoomOjos: MoveTo(ZizeRiduMode.ZoomBoca, "zoom_out_ull", 1); break;
                case '*' when !IsCloseUp: MoveTo(ZizeRiduMode.ZoomOjos, "zoom_in_complete", 3); break;
                case '*' when mCurrentMode == ZizeRiduMode.ZoomOjos: MoveBack("zoom_out_complete", 3); break;
                case '?' when mCurrentMode == ZizeRiduMode.ZoomOjos:
                    ResetModifier(Base);
                    ShowCloseUp("zoom_ull_ajustar", 1);
                    break;
                case '%' when !IsCloseUp:
                    mCurrentOjos = Toggled(mCurrentOjos, ZizeRiduOjos.Cerrados);
                    SetOjos();
                    break;
                // Leaves mCurrentOjos at Idle, so the next SetOjos asks for open eyes again.
                case '.' when !IsCloseUp && mCurrentOjos == ZizeRiduOjos.Idle: Overrule(EyesLayer, Shut, startsAnew: true); break;
                case ':': ToggleBrows(ZizeRiduCejas.Enfado); break;
                case ';':
                    ToggleBrows(ZizeRiduCejas.Sorpresa);
                    SetOjos();
                    break;
                default: ReadCommonMark(aFace, ref i); break;
            }
        }
    }

    private void BeginSign()
    {
        // Has to stand before the test for a close-up, or the features would be hidden for one
        // more sign.
        if (mDoingTransitionToNormal && GetLayer(Base).Blocked == 0)
            (mCurrentMode, mDoingTransitionToNormal) = (ZizeRiduMode.Normal, false);
        if (IsCloseUp)
        {
            HideFeatures();
            return;
        }
        Hold(EyesLayer, mCurrentOjos != ZizeRiduOjos.Idle);
        Hold(BrowsLayer, mCurrentCejas != ZizeRiduCejas.Idle);
    }

    // Not what a close-up has hidden, or he would come back from it without eyes.
    private void Hold(string layer, bool isInMood)
    {
        if (isInMood && GetLayer(layer).Animation != Hidden)
            SetHasModifier(layer);
    }

    private void Say(char letter)
    {
        mInitBaseSizeAddOnPerc = IsCloseUp ? mBaseSizeAddOnWhenZoom : mBaseSizeAddOnWhenNotZoom;
        // A close-up has its mouth drawn into the base picture, so the letter moves that layer.
        Speak(sMouths[(int)mCurrentMode], letter, IsCloseUp ? Base : MouthLayer);
        if (IsCloseUp)
        {
            SetDefaultEncuadre();
            return;
        }
        // Asks for base, brows and eyes with each letter, which also brings them back after a
        // close-up.
        SetAnimation(Base, Idle);
        SetCejas();
        SetOjos();
    }

    private void ToggleBrows(ZizeRiduCejas brows)
    {
        mCurrentCejas = Toggled(mCurrentCejas, brows);
        SetCejas();
    }

    private void SetCejas() => SetAnimation(BrowsLayer, IsCloseUp ? Hidden : sBrows[(int)mCurrentCejas]);

    private void SetOjos() => SetAnimation(EyesLayer, IsCloseUp ? Hidden : mCurrentOjos == ZizeRiduOjos.Cerrados ? Shut : Idle);

    /// <summary>
    /// Changes the view without a camera animation; the base gets its new picture from the letter
    /// that follows.
    /// </summary>
    private void CutTo(ZizeRiduMode view)
    {
        ResetAllModifiers();
        mCurrentMode = view;
        HideFeatures();
    }

    private void ZoomOnMouth()
    {
        if (mCurrentMode == ZizeRiduMode.Normal)
            MoveTo(ZizeRiduMode.ZoomBoca, "zoom_in_boca", 1);
        else if (mCurrentMode == ZizeRiduMode.ZoomBoca)
            MoveBack("zoom_out_boca", 1);
        else
            ShowCloseUp("zoom_in_boca", 1, isReversed: true);
    }

    private void MoveTo(ZizeRiduMode view, string animation, int furtherSigns)
    {
        // The view changes as the move begins, so a letter in the same sign already uses the new
        // view's mouths.
        mCurrentMode = view;
        ShowCloseUp(animation, furtherSigns);
        HideFeatures();
    }

    private void MoveBack(string animation, int furtherSigns)
    {
        // Unlike MoveTo, this leaves mCurrentMode alone: after "*" from the eyes, signs still
        // count as ZoomOjos until BeginSign finds the base unblocked.
        mDoingTransitionToNormal = true;
        ShowCloseUp(animation, furtherSigns);
    }

    private void ShowCloseUp(string animation, int furtherSigns, bool isReversed = false)
    {
        SetDefaultEncuadre();
        SetAnimation(Base, animation, isReversed, furtherSigns);
    }

    private void HideFeatures()
    {
        foreach (var layer in sFeatures)
            Overrule(layer, Hidden);
    }
}
