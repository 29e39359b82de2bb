using System.Numerics;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The title of a chapter: its number, up to the first colon, and its name in two lines below. The letters jump about
/// before they stand still. Each line is a child with two text meshes, one for each half.
/// </summary>
public partial class HudChapterTitle : HudWithGraphics
{
    private const float TickTime = 0.1f;
    private const float AppearTime = 1;
    private const float DisappearTime = 0.5f;
    private const int LongestLine = 24;

    /// <summary>Where the halves of the lines jump to: each gets another one.</summary>
    private static readonly Vector2[] sDisplacements = [new(200, 200), new(200, -200), new(-200, 200), new(-200, -200), new(100, 180), new(-100, -180)];

    /// <summary>Letters of its own in Latin script; other scripts use those of their language.</summary>
    public Font? titleFont;

    private readonly List<TextMesh> mHalves = [];
    private readonly Vector2[] mPlaces = new Vector2[6];
    private readonly int[] mOrder = [0, 1, 2, 3, 4, 5];
    private string mCurrentText = "";
    private bool mDeactivate = true;
    private bool mFinished = true;
    private float mActualTime;
    private int mActualTick;

    public override void Initialize()
    {
        mHalves.Clear();
        foreach (var line in new[] { "Title", "Up", "Down" })
        {
            var halves = Owner.FindChild(line)?.GetComponentsInChildren<TextMesh>(includeInactive: true) ?? [];
            mHalves.Add(halves.ElementAtOrDefault(0) ?? Part<TextMesh>(line + "/Left"));
            mHalves.Add(halves.ElementAtOrDefault(1) ?? Part<TextMesh>(line + "/Right"));
        }
        mMightHaveTextMeshes = true;
        SetNewFont();
        base.Initialize();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        var texts = TextModule.GetInstance();
        foreach (var half in mHalves)
        {
            half.Font = texts.GetTitleFont(titleFont, texts.GetSelectedLanguage());
            half.SharedMaterial = half.Font?.Material;
        }
        // Other letters are laid out anew.
        mCurrentText = "";
    }

    public void SetText(string aText)
    {
        if (aText != mCurrentText)
        {
            mCurrentText = aText;
            LayOut(Blanks().Replace(Breaks().Replace(aText, ""), " "));
        }
        Start(isLeaving: false);
    }

    /// <summary>It has appeared, or is gone.</summary>
    public bool HasFinished() => mFinished;

    public void Deactivate() => Start(isLeaving: true);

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
        if (mFinished)
            return;
        mActualTime += Time.Delta;
        if (mActualTime >= (mDeactivate ? DisappearTime : AppearTime))
        {
            mFinished = true;
            PlaceHalves(isJumping: false);
            if (mDeactivate)
                mHudManager.DeactivateHudElement(this);
            else
                mGameManager.ForceHudEffect();
        }
        else if (mActualTime > TickTime * mActualTick)
        {
            mActualTick++;
            mGameManager.ForceHudEffect();
            PlaceHalves(isJumping: true);
        }
    }

    private void Start(bool isLeaving)
    {
        mDeactivate = isLeaving;
        mFinished = false;
        mActualTime = 0;
        mActualTick = 1;
        // It comes with the first jump.
        foreach (var half in mHalves)
            half.Enabled = isLeaving;
    }

    private void LayOut(string text)
    {
        var colon = text.IndexOf(':') + 1;
        var name = text[colon..];
        var cut = GetCutPoint(name);
        SetLine(0, text[..colon]);
        SetLine(2, name[..Math.Max(0, cut)].Trim());
        SetLine(4, cut + 1 < name.Length ? name[(cut + 1)..].Trim() : "");
    }

    /// <summary>The space nearest behind the middle, or before it if the first line would become too long.</summary>
    private static int GetCutPoint(string text)
    {
        var middle = text.Length / 2;
        var cut = text.IndexOf(' ', middle);
        if (cut < 0)
            cut = text.Length;
        return cut <= LongestLine ? cut : text.LastIndexOf(' ', middle);
    }

    private void SetLine(int first, string text)
    {
        var (left, right) = (mHalves[first], mHalves[first + 1]);
        left.Anchor = right.Anchor = TextAnchor.MiddleLeft;
        left.Text = text;
        var width = left.Bounds.Size.X / mCameraManager.mZoom;
        left.Text = text[..(text.Length / 2)];
        right.Text = text[(text.Length / 2)..];
        mPlaces[first] = new Vector2(-width / 2, 0);
        mPlaces[first + 1] = new Vector2(width / 2 - right.Bounds.Size.X / mCameraManager.mZoom, 0);
    }

    private void PlaceHalves(bool isJumping)
    {
        for (var i = mHalves.Count - 1; i >= 0; i--)
        {
            var other = Dice.Range(0, i + 1);
            (mOrder[i], mOrder[other]) = (mOrder[other], mOrder[i]);
            mHalves[i].Enabled = true;
            mHalves[i].Transform.LocalPosition = new Vector3(mPlaces[i] + (isJumping ? sDisplacements[mOrder[i]] : Vector2.Zero), 0);
        }
    }

    [GeneratedRegex(@"[\t\r\n]|\\n")]
    private static partial Regex Breaks();

    [GeneratedRegex(" {2,}")]
    private static partial Regex Blanks();
}
