using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Where it is, and when it shows.
public partial class LogicCursor
{
    /// <summary>It stays away so long after the pointer has come back into the window.</summary>
    private const int FramesToComeBack = 3;

    /// <summary>What lies under it can be read.</summary>
    private const float Faint = 0.25f;

    private GraphicsSprite? mSprite;
    private Vector3 mInitialScale;
    private bool mHidden;
    private bool mHiddenWhenPlaying;
    private bool mIgnorePauseHiddenForCursor;
    private int mFramesToBecomeActive;
    private bool mLetsThrough;

    /// <summary>The system's pointer stands in for it, for films of the game.</summary>
    private bool mHiddenDueToDebug;

    public void Show() => mHidden = false;

    public void Hide() => mHidden = true;

    /// <summary>Until the next reset it shows in menus only.</summary>
    public void ForceHideCursorWhenPlaying() => mHiddenWhenPlaying = true;

    /// <summary>There is something to click although the pause button is away.</summary>
    public void IgnorePauseHiddenForCursor() => mIgnorePauseHiddenForCursor = true;

    public void CancelIgnorePauseHiddenForCursor() => mIgnorePauseHiddenForCursor = false;

    /// <summary>For one picture it covers nothing.</summary>
    public void LetThrough() => mLetsThrough = true;

    /// <summary>On a television.</summary>
    public bool IsCursorVisible() => GetCursorModeActive() && Input.IsMouseInside;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        Transform.Position = new Vector3(
            mHudManager.ScreenToWorld(mGameManager.GetInputPosition()), mHudManager.GetHudZ(GraphicsZ.MOUSE));
        Transform.LocalScale = mInitialScale * mCameraManager.mZoom;
        Transform.LocalAngles = mHudManager.GetHudRotation() + new Vector3(0, 180, 0);
        if (State == LogicCursorState.Scroll)
            ShowState(State);
        ReadDeveloperKeys();
        ShowOrHide();
    }

    private void InitializeLooks()
    {
        mInitialScale = Transform.LocalScale;
        mSprite = GetComponentInChildren<GraphicsSprite>(includeInactive: true);
        if (mSprite != null)
            mSprite.pauseSpriteOnPause = false;
    }

    private void ShowState(int state)
    {
        if (mSprite == null)
            return;
        mSprite.SetAnimation(state switch
        {
            LogicCursorState.Hover => "Hover",
            LogicCursorState.CantWalk => "CantWalk",
            LogicCursorState.Scroll => "Scroll",
            LogicCursorState.Press => "Press",
            LogicCursorState.Move => "Move",
            _ => "Idle",
        });
        mSprite.Transform.LocalAngles = new Vector3(0, 0, state == LogicCursorState.Scroll ? AngleOf(mMoveMapBordersOrientation) : 0);
    }

    private static float AngleOf(Orientation8 way) => way switch
    {
        Orientation8.Up => 270,
        Orientation8.UpRight => 225,
        Orientation8.Right => 180,
        Orientation8.DownRight => 135,
        Orientation8.Down => 90,
        Orientation8.DownLeft => 45,
        Orientation8.UpLeft => 315,
        _ => 0,
    };

    private void ShowOrHide()
    {
        var isBack = Input.IsMouseInside && mFramesToBecomeActive == 0;
        mFramesToBecomeActive = Input.IsMouseInside ? Math.Max(0, mFramesToBecomeActive - 1) : FramesToComeBack;
        App.IsCursorVisible = mHiddenDueToDebug || mHideHud;
        if (mSprite?.GetRenderer() is { } renderer)
        {
            renderer.Enabled = !App.IsCursorVisible && mCursorModeActive && !mHidden && isBack && IsOfUse;
            renderer.Color = renderer.Color.WithAlpha(mLetsThrough ? Faint : 1);
        }
        mLetsThrough = false;
    }

    /// <summary>There may be something to click.</summary>
    private bool IsOfUse
    {
        get
        {
            if (mGameManager.mCurrentLevelName == "Init")
                return false;
            if (mGameManager.IsGamePausedAndInMenu())
                return true;
            if (mHudManager.IsHudElementActive("HudSkipCutscene") || mIgnorePauseHiddenForCursor)
                return true;
            var isShowingScene = mHudManager.IsHudElementActive("HudChapterTitle") || mHudPause is { IsDestroyed: false, isHidden: true };
            return !isShowingScene && !(mHiddenWhenPlaying && mGameManager.GetCurrentGameState() == GameState.Playing);
        }
    }
}
