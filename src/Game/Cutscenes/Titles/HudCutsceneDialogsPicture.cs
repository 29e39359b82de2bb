/*
 * Shows the frame around a speaker's face, with a place behind it and bursts of noise over it. The
 * face is a HUD element of its own: SetSpriteFace takes it over, and from then on this class sizes
 * and moves it and switches it on and off together with the frame. A change of face only sets
 * mNewFace; LateUpdateComponent starts the noise and stops it again. Sizes and offsets come from
 * mLayout, chosen by aspect ratio in Initialize and again in UpdateResolution.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The frame with the face of whoever speaks. The child "Fondo" shows the place behind the face, "interferencies" the
/// noise of a bad line when somebody else takes over.
/// </summary>
public class HudCutsceneDialogsPicture : HudSpriteWithBackground
{
    /// <summary>What differs between screens, in units of a 1920 x 1080 screen.</summary>
    protected readonly record struct Layout(
        string Animation, Vector2 Frame, float Face, Vector2 FaceOffset, Vector2 Place, Vector2 PlaceOffset, Vector2 Noise, Vector2 NoiseOffset);

    private static readonly Layout sWide = new(
        "Dialog", new(576, 600), 1, new(-1.8f, -22), new(456.72f, 472.56f), new(3, -16), new(434, 434), new(3, -34));

    /// <summary>
    /// The face shrinks to 435 / 576, about 0.755 of its wide size.
    /// </summary>
    private static readonly Layout sNarrow = new(
        "DialogSmall", new(466, 500), 435 / 576f, new(-2, -22), new(346, 358), new(3, -21), new(327.76f, 327.76f), new(2.27f, -25.68f));

    /// <summary>
    /// From places of the story to animations. A name not listed here is taken as an animation
    /// itself, so "Isla_1" gives "Cap1_1" and "Cap1_1" stays as it is.
    /// </summary>
    private static readonly Dictionary<string, string> sPlaces = new()
    {
        ["ZonaControlada_1"] = "Cap2_2",
        ["ZonaControlada_2"] = "Cap5_1",
        ["ZonaControlada_3"] = "Lab1",
        ["ZonaControlada_4"] = "Cap2_1",
        ["ZonaControlada_5"] = "Cap4_3",
        ["ZonaControlada_6"] = "Cuartel3",
        ["ZonaControlada_7"] = "Cap1_3",
        ["ZonaControlada_8"] = "Cap4_2",
        ["ZonaControlada_9"] = "Cuartel2",
        ["ZonaSalvaje_1"] = "Cap1_2",
        ["ZonaSalvaje_2"] = "Cap4_1",
        ["ZonaSalvaje_3"] = "Cap5_2",
        ["Isla_1"] = "Cap1_1",
        ["Isla_2"] = "Cap2_3",
        ["Isla_3"] = "Cap3_1",
    };

    private const string FacePrefix = "HudCaraCutscene";
    /// <summary>
    /// At or below this ratio a screen is narrow: 4:3 (1.33) and 3:2 (1.5) are, 16:10 (1.6) and
    /// 16:9 (1.78) are not.
    /// </summary>
    private const float NarrowRatio = 1.55f;

    private LuaModule mLuaModule = null!;
    private GraphicsSprite? mInterferencesSprite;
    private GraphicsSprite? mFondoSprite;
    private HudSpriteFace? mCurrentFace;
    private string nameWithoutHudCaraCutscene = "";
    private Layout mLayout;
    /// <summary>
    /// Set when one face replaces another, and cleared by UpdateInterferences once the burst has
    /// begun.
    /// </summary>
    private bool mNewFace;
    /// <summary>
    /// Chooses the test in HasInterferenceEnded: a short burst, or the whole animation.
    /// </summary>
    private bool mFastInterferences;

    protected bool IsNarrow => mCameraManager.mAspectRatio <= NarrowRatio;

    protected virtual Layout FindLayout() => IsNarrow ? sNarrow : sWide;

    public override void Initialize()
    {
        mLuaModule = LuaModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        // Both children are optional; without one its field stays null and the steps that use it
        // are skipped.
        mInterferencesSprite = Owner.FindChild("interferencies") is { } noise ? SpriteOf(noise) : null;
        mFondoSprite = Owner.FindChild("Fondo") is { } place ? SpriteOf(place) : null;
        base.Initialize();
        SetSizeDependingOnPlatform();
    }

    /// <summary>Whoever speaks from now on.</summary>
    public void SetSpriteFace(HudSpriteFace aFace)
    {
        // Neither the first face nor the same one again makes noise.
        mNewFace = mCurrentFace != null && mCurrentFace != aFace;
        mCurrentFace = aFace;
        nameWithoutHudCaraCutscene = aFace.Name.Replace(FacePrefix, "");
        aFace.SetSizeFactor(mLayout.Face);
        // The place belonged to the previous speaker, so SetFondo has to come after this call to
        // show one.
        mFondoSprite?.Disable();
        SetPosition();
    }

    /// <summary>
    /// Disable forgets the face but not the name, hence the check for null.
    /// </summary>
    public bool IsSpeaking(string aName) => mCurrentFace != null && aName == nameWithoutHudCaraCutscene;

    /// <summary>A name of the story, or that of an animation; "None" for no picture.</summary>
    public void SetFondo(string aFondo)
    {
        if (aFondo == "None")
        {
            mFondoSprite?.Disable();
            return;
        }
        mFondoSprite?.Enable();
        mFondoSprite?.SetAnimation(GetPictureOf(aFondo));
    }

    /// <summary>The animation that shows a place of the story.</summary>
    public static string GetPictureOf(string aPlace) => sPlaces.GetValueOrDefault(aPlace, aPlace);

    /// <summary>
    /// The frame holds back its show animation while the dialog's text box is still changing size.
    /// </summary>
    public override bool HasToWaitShowAnimation() => mLuaModule.mHudCutsceneDialogsText is { } box && box != null && box.IsDoingSizesAnimation();

    public override void Enable()
    {
        base.Enable();
        if (mCurrentFace != null)
            mHudManager.ActivateHudElement(mCurrentFace);
        // The screen may have changed while the frame was off, so the layout is chosen again.
        UpdateResolution();
    }

    public override void Disable()
    {
        base.Disable();
        mInterferencesSprite?.Disable();
        mFondoSprite?.Disable();
        if (mCurrentFace == null)
            return;
        mHudManager.DeactivateHudElement(mCurrentFace);
        mGameManager.SetNoCaraToLuaModule();
        // Cleared last, as the face is needed above to deactivate it. The next speaker then counts
        // as the first and brings no noise.
        mCurrentFace = null;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mInterferencesSprite?.Disable();
        mFondoSprite?.Disable();
        mHudManager.DeactivateHudElement(this);
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetSizeDependingOnPlatform();
    }

    /// <summary>
    /// The state never changes here; the update only drives the show animation.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        UpdateShowAnimation();
        return currentState;
    }

    public override void SetPosition()
    {
        base.SetPosition();
        if (mCurrentFace == null)
            return;
        var place = PlanePosition + mLayout.FaceOffset * mCameraManager.mZoom;
        // The face is placed in world coordinates, at the frame's position plus the zoomed offset,
        // but keeps the depth of its own order.
        mCurrentFace.Transform.Position = new Vector3(place, mHudManager.GetHudZ(mCurrentFace.Order));
    }

    public override void SetScale()
    {
        base.SetScale();
        Place(mInterferencesSprite, mLayout.Noise, mLayout.NoiseOffset);
        Place(mFondoSprite, mLayout.Place, mLayout.PlaceOffset);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // The sizes and offsets of both children contain the zoom, so they are set again each
        // frame.
        SetScale();
        if (mCurrentFace != null)
            UpdateInterferences(mCurrentFace);
        if (mInterferencesSprite != null && mInterferencesSprite.IsEnabled() && HasInterferenceEnded(mInterferencesSprite))
            mInterferencesSprite.Disable();
    }

    private void UpdateInterferences(HudSpriteFace face)
    {
        face.UpdateHasToDoInterferences();
        // -1 means the face asks for no noise. A request made while noise is running is not
        // cancelled and waits until it has ended.
        if (mInterferencesSprite != null && !mInterferencesSprite.IsEnabled() && face.HasToDoInterference() != -1)
        {
            // When the face is new and the frame fully shown, the request is dropped in favour of
            // the short burst below.
            if (!(HasEndedShowAnimation() && mNewFace))
                DoInterferences(face.HasToDoInterference(), false);
            face.CancelInterferences();
        }
        if (!mNewFace)
            return;
        DoInterferences(face.GetInterferenceNumber(), true);
        mNewFace = false;
    }

    /// <summary>Four kinds of noise, each also backwards.</summary>
    private void DoInterferences(int number, bool isFast)
    {
        if (mInterferencesSprite == null)
            return;
        mFastInterferences = isFast;
        mInterferencesSprite.Enable();
        // A short burst was switched off halfway, and the next may be of the same kind.
        mInterferencesSprite.ForceEndAnimation();
        // 1 to 4 run forwards and 5 to 8 are the same four backwards: 6 gives kind 1, so "idle2"
        // in reverse. Other numbers give "idle" forwards.
        var kind = number is >= 1 and <= 8 ? (number - 1) % 4 : 0;
        mInterferencesSprite.SetAnimation(kind == 0 ? "idle" : $"idle{kind + 1}", number is > 4 and <= 8);
    }

    /// <summary>
    /// A full run lasts until the animation is done. A short burst ends as soon as it leaves frame
    /// 0, or when backwards as soon as it is down to frame 1.
    /// </summary>
    private bool HasInterferenceEnded(GraphicsSprite noise) => !mFastInterferences
        ? noise.animationDone
        : noise.mLastLoopReverse ? noise.GetCurrentFrame() <= 1 : noise.GetCurrentFrame() > 0;

    private void SetSizeDependingOnPlatform()
    {
        // Chosen first, since the lines below and SetScale read it.
        mLayout = FindLayout();
        SetDefaultAnimation(mLayout.Animation);
        SetAnimation(mLayout.Animation);
        SetSpriteSize(mLayout.Frame);
        if (mCurrentFace != null)
            mCurrentFace.SetSizeFactor(mLayout.Face);
    }

    private void Place(GraphicsSprite? sprite, Vector2 size, Vector2 offset)
    {
        if (sprite == null)
            return;
        var zoom = mCameraManager.mZoom;
        // With an initial scale of 1 and a zoom of 1.5, noise of 434 becomes 651.
        sprite.SetSize(size * initialScale.ToVector2() * zoom);
        sprite.Transform.LocalPosition = new Vector3(offset * zoom, sprite.Transform.LocalPosition.Z);
    }
}
