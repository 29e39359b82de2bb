/*
 * Builds the HUD elements of the sliding puzzle, lays them out and shows or hides them.
 * SetTerminal comes first, since it makes the container that the elements hang from; InitPuzzle
 * then builds the board once and leaves it hidden. RandomizePuzzle later colours the pieces and
 * has PlaceMarker put the markers beside the board. Places follow from the indices in
 * mPuzzlePieces and from mPuzzleCenterDisplacement, which CreateFrame sets.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The board on the screen: frame, markers and pieces, and a background that catches the taps beside them.
public partial class LogicPuzzle
{
    /// <summary>From one cell to the next, in units of a 1920 x 1080 screen.</summary>
    public float mPieceSize = 140;

    /// <summary>Between a piece and the border of its cell.</summary>
    public float mPieceMargin = 1.2f;

    /// <summary>The share of a marker that is cut off on its outer side.</summary>
    public float mMarkerCut = 0.75f;

    private HudElementPuzzleBackground mHudElementBackground = null!;
    private HudSpriteWithBackground mHudElementBase = null!;
    private HudSprite mHudElementStart = null!;
    private HudSprite mHudElementEnd = null!;
    private LogicInGame mHudContainer = null!;
    /// <summary>
    /// SetBaseDisplacement replaces this before the first cell is placed. It is the middle of the
    /// board: with 5 cells a side, (2, 2) lies at (111, 73) and (0, 0) at (391, 353).
    /// </summary>
    private Vector2 mPuzzleCenterDisplacement = new(125, 125);
    private float mBaseSize;

    public HudSprite StartMarker => mHudElementStart;

    public HudSprite EndMarker => mHudElementEnd;

    /// <summary>
    /// Empty before InitPuzzle, when the fields are still null. OnEndLevel removes from the HUD
    /// just what is listed here, so a new element made with Create must be added to the list.
    /// </summary>
    private IEnumerable<HudElement> Elements =>
        mPuzzleHasBeenInitialized ? [mHudElementBackground, mHudElementBase, mHudElementEnd, mHudElementStart, .. Pieces] : [];

    public HudElementPuzzleBackground GetBackground() => mHudElementBackground;

    public void SetTerminal(LogicTerminal aTerminal)
    {
        mTerminal = aTerminal;
        mHudContainer = new SceneObject($"{aTerminal.Name}-PuzzleHudElements").AddComponent<LogicInGame>();
        // Set before InitPuzzle hands the container to the LogicManager and initializes it.
        mHudContainer.DoesNotNeedPhysics = mHudContainer.DoesNotNeedTables = mHudContainer.DoNotRegisterLUA = true;
    }

    /// <summary>Builds the board, once.</summary>
    public void InitPuzzle()
    {
        if (mPuzzleHasBeenInitialized)
            return;
        // Set before the building starts, because SetInitialPuzzlePiecesPositions and HidePuzzle
        // do nothing without it.
        mPuzzleHasBeenInitialized = true;
        SetRotationFromOrientation(InitialOrientation, Transform, null);
        CopyLevelModeTo(mHudContainer.Owner);
        // Judged once, here. Later deals go by mUsesFixedLayout, so a layout that the terminal
        // gets afterwards is not checked.
        CheckFixedLayout();

        // Must exist before CreateFrame, which sets its offset.
        mHudElementBackground = Create<HudElementPuzzleBackground>("PuzzleBackground");
        mHudElementBackground.SetLogicPuzzle(this);
        mHudManager.DeactivateHudElement(mHudElementBackground);
        CreateFrame();
        var side = mPieceSize - 2 * mPieceMargin;
        mHudElementStart = Create<HudSprite>("PuzzleStart");
        mHudElementStart.SetSpriteSize(new Vector2(side));
        mHudElementEnd = Create<HudSprite>("PuzzleEnd");
        mHudElementEnd.SetSpriteSize(new Vector2(side));
        foreach (var (i, j) in Cells)
        {
            // Cells runs column after column, so j is 0 exactly when a new column begins. The list
            // must be empty at the start, as Initialize leaves it.
            if (j == 0)
                mPuzzlePieces.Add([]);
            mPuzzlePieces[i].Add(CreatePiece(i, j, side));
        }

        // Needs the displacement from CreateFrame and the full list of pieces.
        SetInitialPuzzlePiecesPositions();
        LogicManager.GetInstance().AddComponent(mHudContainer);
        mHudContainer.Initialize();
        mHudContainer.OnStartLevel();
        // Create has activated the elements, so the board is hidden until ShowPuzzle is called.
        HidePuzzle();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        foreach (var element in Elements)
            mHudManager.RemoveHudElement(element);
    }

    public override void DisableDueToLevelMode()
    {
        base.DisableDueToLevelMode();
        HidePuzzle();
    }

    public override void TempDisableHudElements()
    {
        foreach (var element in Elements)
            element.StartDisableTemporarily();
    }

    public override void EndTempDisableHudElements()
    {
        foreach (var element in Elements)
            element.EndDisableTemporarily();
    }

    public void ShowPuzzle()
    {
        if (!mPuzzleHasBeenInitialized)
            return;
        mHudElementBackground.RecalculateTransforms();
        mHudManager.ActivateHudElement(mHudElementBackground);
        foreach (var part in (ReadOnlySpan<HudSprite>)[mHudElementBase, mHudElementEnd, mHudElementStart])
        {
            part.RecalculateTransforms();
            mHudManager.ActivateHudElementWithoutEnable(part);
            part.GetSprite().Enable();
        }
        mHudElementBase.GetSpriteUnder()?.Enable();
        mHudElementBase.isTouchable = true;
        // The hole is a piece like the others, with a cell and a colour, but it is not shown.
        foreach (var piece in Pieces.Where(static piece => piece.GetPuzzlePieceColor() != PuzzlePieceColor.Hole))
        {
            mHudManager.ActivateHudElementWithoutEnable(piece);
            piece.RecalculateTransforms();
            piece.Show();
        }
    }

    public void HidePuzzle()
    {
        // PostResetLevel also calls this for a puzzle whose board is not built yet.
        if (!mPuzzleHasBeenInitialized)
            return;
        // Only the background is deactivated through the manager here. The frame just loses its
        // sprites, so its isTouchable has to be cleared as well.
        mHudManager.DeactivateHudElement(mHudElementBackground);
        mHudElementBase.GetSprite().Disable();
        mHudElementBase.GetSpriteUnder()?.Disable();
        mHudElementBase.isTouchable = false;
        mHudElementStart.GetSprite().Disable();
        mHudElementEnd.GetSprite().Disable();
        foreach (var piece in Pieces)
            piece.Hide();
    }

    /// <summary>The middle of a cell, also of one just outside the board.</summary>
    private Vector2 GetPiecePosition(int i, int j) =>
        mPieceSize * new Vector2(Last / 2f - i, Last / 2f - j) + mPuzzleCenterDisplacement;

    private void SetInitialPuzzlePiecesPositions()
    {
        if (!mPuzzleHasBeenInitialized)
            return;
        // Goes by the index in the list, not by where a piece was. A slide swaps the hole's piece
        // in the list without moving it, and this brings it to its cell.
        foreach (var (i, j) in Cells)
            mPuzzlePieces[i][j].UpdateNewPosition(GetPiecePosition(i, j));
    }

    private void CreateFrame()
    {
        mHudElementBase = Create<HudSpriteWithBackground>("PuzzleBase");
        // With cells of 140, 3 a side give 420 + 70 = 490, 4 give 648 and 5 give 804. Another size
        // gets no rim.
        mBaseSize = mPieceSize * mPuzzleSize + mPuzzleSize switch { 3 => 70, 4 => 88, 5 => 104, _ => 0 };
        if (mPuzzleSize is 4 or 5)
        {
            (mHudElementBase.clickQuadOffsetLeft, mHudElementBase.clickQuadOffsetRight) = (-15, -5);
            (mHudElementBase.clickQuadOffsetTop, mHudElementBase.clickQuadOffsetBottom) = (-15, 0);
        }
        SetBaseDisplacement();
        mHudElementBase.SetSpriteSize(new Vector2(mBaseSize));
    }

    private void SetBaseDisplacement()
    {
        // The cells use this value alone, while the frame adds a small shift of its own: with 5
        // cells a side it lies at (108, 83), around cells centred on (111, 73).
        mPuzzleCenterDisplacement = new Vector2(mPuzzleSize == 5 ? 111 : 0, 73);
        mHudElementBase.positionOffset = mPuzzleCenterDisplacement + mPuzzleSize switch
        {
            3 => new Vector2(0, -2),
            4 or 5 => new Vector2(-3, 10),
            _ => Vector2.Zero,
        };
        // The background does not follow the board's displacement.
        mHudElementBackground.positionOffset = Vector2.Zero;
    }

    private HudElementPuzzlePiece CreatePiece(int i, int j, float side)
    {
        // The name keeps the cell of creation, as in PuzzlePiece-2-3- and the puzzle's Id, even
        // after the piece has slid elsewhere.
        var piece = Create<HudElementPuzzlePiece>("PuzzlePiece", $"-{i}-{j}-");
        piece.SetLogicPuzzle(this);
        piece.SetSpriteSize(side);
        piece.clickQuadOffsetLeft = piece.clickQuadOffsetRight = piece.clickQuadOffsetTop = piece.clickQuadOffsetBottom = mPieceMargin;
        return piece;
    }

    private T Create<T>(string template, string infix = "") where T : HudElement
    {
        var created = mGameManager.CreateGameObject(mGameManager.FindTemplate($"GameElements/{template}")!, $"{template}{infix}{Owner.Id}");
        var element = created.GetComponent<T>()!;
        mHudManager.AddHudElement(element);
        mHudManager.ActivateHudElement(element);
        created.SetParent(mHudContainer.Owner);
        return element;
    }

    /// <summary>Outside the board, beside its cell.</summary>
    private void PlaceMarker(HudSprite marker, int i, int j)
    {
        // The column is tested first, so the corner (0, 0) gets its marker on the right, not
        // above. With 5 cells a side, (0, 2) puts it in column -1, at (531, 73). A fixed layout
        // may name an inner cell; that marker lies on the cell itself, uncut.
        var (side, place) =
            i == 0 ? (OrientationBasic.Right, GetPiecePosition(-1, j)) :
            i == Last ? (OrientationBasic.Left, GetPiecePosition(mPuzzleSize, j)) :
            j == 0 ? (OrientationBasic.Up, GetPiecePosition(i, -1)) :
            j == Last ? (OrientationBasic.Down, GetPiecePosition(i, mPuzzleSize)) :
            ((OrientationBasic?)null, GetPiecePosition(i, j));
        // Each deal uses the same two markers, and the last one may have cut a different side.
        marker.GetSprite().UnTruncate();
        if (side is { } outer)
            marker.GetSprite().Truncate(mMarkerCut, outer);
        marker.GetSprite().SetAnimation("Idle");
        marker.positionOffset = place;
        marker.RecalculateTransforms();
    }
}
