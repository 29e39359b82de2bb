using System.Numerics;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The title of a chapter: its number, up to the first colon, and its name in two lines below. It comes and goes like a
/// bad picture, with halves of lines that jump about between bars of noise.
/// </summary>
public partial class HudChapterTitle : HudWithGraphics
{
    private const float mTickTime = 0.1f;
    private const int LongestCut = 24;
    private const int Interferences = 13;
    private const float SubtitleDistance = 200;

    private static readonly (string Path, int Slots)[] sLines = [("Title", 14), ("Text/Up", 26), ("Text/Down", 26)];

    /// <summary>The width of a space.</summary>
    public float mLeterSeparation = 55;

    /// <summary>Where the six halves jump to; they are dealt out anew at each tick.</summary>
    private readonly Vector2[] mDisplacementPositions =
        [new(200, 200), new(200, -200), new(-200, 200), new(-200, -200), new(100, 180), new(-100, -180)];

    private TitleLine[] mLines = [];
    private SceneObject[] mInterferences = [];
    private SceneObject mSubstitleInterference = null!;
    private string mCurrentText = "";
    private bool mNeedsSubtitle;
    private bool mFinished;
    private bool mDeactivate;
    private float mActualTime;
    private int mActualTick = 1;
    private float mTotalTime = 1;

    /// <summary>Every character has a glyph and a slot, and no blank at an end pushes a line out of the middle.</summary>
    public static bool CanShow(string aText) => Split(aText).Index().All(line =>
        line.Item.Length <= sLines[line.Index].Slots && line.Item.All(CharacterMeshes.CanSpell) && line.Item.Trim() == line.Item);

    public override void Initialize()
    {
        base.Initialize();
        var meshes = Part<CharacterMeshes>("Glyphs");
        meshes.LoadMeshesMap();
        mLines = [.. sLines.Select(line => new TitleLine(Part<TextMesh>(line.Path), line.Slots, meshes))];
        mInterferences = [.. Enumerable.Range(0, Interferences).Select(i => Part<MeshRenderer>($"Interferences/Interference ({i})").Owner)];
        mSubstitleInterference = Part<MeshRenderer>("SubtitleInterference").Owner;
        mCurrentText = "";
        ShowOnlyLetters(false);
    }

    public void SetText(string aText)
    {
        if (aText != mCurrentText)
        {
            foreach (var (number, line) in Split(aText).Index())
            {
                if (!mLines[number].SetText(line, mLeterSeparation))
                    Log.Error($" ERROR: TOO MUCH TEXT FOR TITLE CHAPTER #{number} !!! ");
            }
            mCurrentText = aText;
        }
        SetInitPos();
        Start(isLeaving: false);
        mGameManager.ForceHudEffect();
    }

    public void SetNeedsSubtitle(bool aNeedsSubtitle)
    {
        mNeedsSubtitle = aNeedsSubtitle;
        mSubstitleInterference.SetActive(mFinished && mNeedsSubtitle);
    }

    /// <summary>It has appeared, or is gone.</summary>
    public bool HasFinished() => mFinished;

    public void Deactivate()
    {
        ShowOnlyLetters(true);
        Start(isLeaving: true);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Deactivate();
    }

    /// <summary>Letters face the camera as they are.</summary>
    public override void SetRotation() { }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var band = mSubstitleInterference.Transform;
        band.Position = new(PlanePosition - new Vector2(0, SubtitleDistance * mCameraManager.mZoom), band.Position.Z);
        if (mFinished)
            return;
        mActualTime += Time.Delta;
        if (mActualTime >= mTotalTime)
            Finish();
        else if (mActualTime > mTickTime * mActualTick)
            Tick();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        ShowOnlyLetters(false);
        mSubstitleInterference?.SetActive(false);
    }

    /// <summary>The heading, the upper line and the lower line.</summary>
    private static string[] Split(string text)
    {
        text = Blanks().Replace(Breaks().Replace(text, ""), " ");
        var colon = text.IndexOf(':') + 1;
        var name = text[colon..];
        var cut = GetCutPoint(name);
        return [text[..colon], name[..Math.Max(0, cut)], name[Math.Min(cut + 1, name.Length)..]];
    }

    /// <summary>The space nearest behind the middle, or before it if the upper line would become too long.</summary>
    private static int GetCutPoint(string text)
    {
        var middle = text.Length / 2;
        var cut = text.IndexOfAny([' ', '\0'], middle);
        if (cut < 0)
            cut = text.Length;
        return cut <= LongestCut ? cut : text.LastIndexOfAny([' ', '\0'], middle);
    }

    private void Start(bool isLeaving)
    {
        (mDeactivate, mFinished) = (isLeaving, false);
        (mActualTime, mActualTick, mTotalTime) = (0, 1, isLeaving ? 0.5f : 1);
        mSubstitleInterference.SetActive(!isLeaving);
    }

    // The noise thins out while the title comes, and thickens while it goes.
    private void Tick()
    {
        mActualTick++;
        ShowOnlyLetters(true);
        var done = mActualTime / mTotalTime;
        foreach (var bar in mInterferences)
            bar.SetActive(mDeactivate ? Dice.Range(0f, 1f) < done : Dice.Range(0f, 1f) > done);
        mSubstitleInterference.SetActive(Dice.Range(0f, 1f) > (mDeactivate ? 0.4f : 0.8f));
        SetRandomPos();
    }

    private void Finish()
    {
        mFinished = true;
        ShowOnlyLetters(!mDeactivate);
        if (mDeactivate)
        {
            mHudManager.DeactivateHudElement(this);
            return;
        }
        SetInitPos();
        mGameManager.ForceHudEffect();
        mSubstitleInterference.SetActive(mNeedsSubtitle);
    }

    private void SetRandomPos()
    {
        mGameManager.ForceHudEffect();
        var places = mDisplacementPositions;
        for (var i = places.Length - 1; i > 0; i--)
        {
            var other = Dice.Range(0, i + 1);
            (places[i], places[other]) = (places[other], places[i]);
        }
        for (var i = 0; i < mLines.Length; i++)
            mLines[i].Place(places[2 * i], places[2 * i + 1]);
    }

    private void SetInitPos()
    {
        foreach (var line in mLines)
            line.Place(Vector2.Zero, Vector2.Zero);
    }

    private void ShowOnlyLetters(bool areShown)
    {
        foreach (var line in mLines)
            line.SetActive(areShown);
        foreach (var bar in mInterferences)
            bar.SetActive(false);
    }

    [GeneratedRegex(@"[\t\r\n]|\\n")]
    private static partial Regex Breaks();

    [GeneratedRegex(" {2,}")]
    private static partial Regex Blanks();
}
