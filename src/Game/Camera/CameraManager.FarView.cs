/*
 * Works out which rectangle of the level the far view shows, and from it the widest zoom and the
 * bounds that hold the camera. SetupFarViewCamera has to run first: it fills mFarViewBounds,
 * mCameraBounds and mLevelMaxZoomScale from the scene's settings for the difficulty and device
 * size. DoFarViewTransition and MoveToFarView then glide to the stored centre and zoom through
 * CameraSetTransitionInGame, while TakeCareOfMargins keeps places inside mCameraBounds. Switching
 * the far view on and off, and the way back to the view before it, are left to the HUD's map
 * controller, which may be missing.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The view of the whole level, and the limits it sets to the camera.
public partial class CameraManager
{
    private const float CustomQuadAspect = 1.777778f;

    /// <summary>The widest view of play needs as many.</summary>
    private const int FewestColumns = 26;

    /// <summary>Left of the grid and below it.</summary>
    private const int SkyTiles = 11;

    // In tiles around the floor: walls with their terminals and, above, the sign of a lift.
    private static readonly Vector2 sFloorMarginLow = new(1.2f, 0.8f), sFloorMarginHigh = new(1.2f, 2.2f);

    /// <summary>
    /// In zoom scale, and taken off the fit by height only, so the view stays a little lower than
    /// the rectangle.
    /// </summary>
    public float mLevelMaxZoomMargin = 0.02f;
    public float mFarViewSpeed = 150;
    public float mFarViewSpeedWhenCutscene = 40;
    /// <summary>
    /// Stops CameraSetFarView and the two plain returns; the cutscene returns, EndFarView and the
    /// glides themselves ignore it.
    /// </summary>
    public bool mFarViewBlocked;

    private Quad mFarViewBounds;
    /// <summary>
    /// At least as large as mFarViewBounds, since SetupFarViewCamera joins the tile map to it.
    /// </summary>
    private Quad mCameraBounds;
    private Node? mCenterLevelNode;

    /// <summary>One class of devices' far view as the scene sets it.</summary>
    private readonly record struct FarViewSettings(FarViewLimit Limit, bool UseTileMapCenter, Vector2 Center, float Height);

    /// <summary>Finds what the far view shows, and from it the widest zoom and the camera's bounds.</summary>
    public void SetupFarViewCamera()
    {
        var isHard = UsesHardModeCameras();
        var c = mManagerController;
        var common = isHard
            ? new FarViewSettings(ToLimit(c.DefaultFarViewHard), c.DefaultCenterUseTileMapAsCustomQuadHard, c.DefaultCenterFarViewCustomQuadHard, c.DefaultDimensionsFarViewCustomQuadHard)
            : new FarViewSettings(ToLimit(c.DefaultFarView), c.DefaultCenterUseTileMapAsCustomQuad, c.DefaultCenterFarViewCustomQuad, c.DefaultDimensionsFarViewCustomQuad);
        // Without a tile map even UseTileMap ends in the custom rectangle, so there is something
        // to fall back on.
        var standard = common.Limit == FarViewLimit.UseTileMap && mTileMapGame != null
            ? mTileMapGame.GetBounds()
            : GetCustomQuad(common);

        var own = GetDeviceFarView(isHard);
        // The device's own setting wins. A limit that is neither of these two, or UseTileMap
        // without a map, takes the common rectangle.
        mFarViewBounds = own.Limit switch
        {
            FarViewLimit.CustomQuad => GetCustomQuad(own),
            FarViewLimit.UseTileMap when mTileMapGame != null => mTileMapGame.GetBounds(),
            _ => standard,
        };
        // Called for its side effect: the result is dropped, but mLevelMaxZoomScale is set.
        GetMaxPossibleZoomInBounds(mFarViewBounds);
        // Joined, so that play can reach the edges of the map where the far view shows less, and
        // the far view can reach past them where it shows more.
        mCameraBounds = mTileMapGame == null ? mFarViewBounds : Union(mFarViewBounds, mTileMapGame.GetBounds());
        if (mCenterLevelNode == null)
            return;
        var center = new Vector3(mFarViewBounds.center, 0);
        mCenterLevelNode.SetInitialPosition(mFarViewBounds.center);
        mCenterLevelNode.Transform.Position = center;
    }

    /// <summary>The widest zoom whose view fits the rectangle; it becomes the level's widest.</summary>
    public float GetMaxPossibleZoomInBounds(Quad aMargins)
    {
        // At scale 1 the view is twice mInitialOrthoSize high. With a size of 540 on a 16:9
        // screen, a rectangle of 1920 by 1080 gives 1 by width and 1 - 0.02 = 0.98 by height; 0.98
        // wins unless mMaxZoomScale is lower still.
        var byWidth = aMargins.width / (mInitialOrthoSize * 2 * Screen.Width / Screen.Height);
        var byHeight = aMargins.height / (mInitialOrthoSize * 2) - mLevelMaxZoomMargin;
        return mLevelMaxZoomScale = MathF.Min(mMaxZoomScale, MathF.Min(byWidth, byHeight));
    }

    public void DoFarViewTransition()
    {
        var center = mFarViewBounds.center;
        var zoom = ToFactor(mLevelMaxZoomScale);
        if (FarViewFrame.Find(mGameManager.mCurrentLevelName, mAspectRatio, mGameManager.mLevelStateFlags) is { } frame)
        {
            // The offset may be divided by the same factor that multiplies the zoom in the next
            // step.
            center += frame.OffsetShrinksWithView ? frame.Offset / mOrthoFactor : frame.Offset;
            zoom *= frame.Zoom * mOrthoFactor;
        }
        CameraSetTransitionInGame(new Vector3(center, 0), zoom, mFarViewSpeed, aTransitionZoomDependsOnPosition: false);
    }

    /// <summary>
    /// Goes to the bare rectangle: no frame for the level is looked up, and the caller sets the
    /// speed.
    /// </summary>
    public void MoveToFarView(float aSpeed) =>
        CameraSetTransitionInGame(
            new Vector3(mFarViewBounds.center, 0), ToFactor(mLevelMaxZoomScale), aSpeed, aTransitionZoomDependsOnPosition: false);

    public float GetFarViewZoom() => mLevelMaxZoomScale;

    public void BlockFarView() => mFarViewBlocked = true;

    public void UnBlockFarView() => mFarViewBlocked = false;

    public bool IsFarViewBlocked() => mFarViewBlocked;

    public void CameraSetFarView()
    {
        // When blocked, only the HUD reacts; when the far view is already on, its state isn't
        // entered a second time.
        if (mFarViewBlocked)
            mHudManager.ShowHudCantControl();
        else if (mHudMapController != null && !mHudMapController.IsFarViewModeOn())
            mHudMapController.SetFarViewState();
    }

    public bool IsFarViewActive() => mHudMapController != null && mHudMapController.IsFarViewModeOn();

    /// <summary>Leaves the far view without moving the camera.</summary>
    public void EndFarView()
    {
        if (mHudMapController != null)
            mHudMapController.EndFarView();
    }

    public void ReturnToZoomBeforeFarView()
    {
        if (!mFarViewBlocked && mHudMapController != null)
            mHudMapController.ReturnToZoomBeforeFarView();
    }

    public void ReturnToVavoveBeforeFarView()
    {
        if (!mFarViewBlocked && mHudMapController != null)
            mHudMapController.ReturnToVavoveAfterFarView();
    }

    /// <summary>
    /// Works while the far view is blocked, too, and hands on a place to return to.
    /// </summary>
    public void ReturnToZoomBeforeFarViewCutscene(Vector3 aPosition)
    {
        if (mHudMapController != null)
            mHudMapController.ReturnToZoomBeforeFarView(mFarViewSpeedWhenCutscene, aPosition);
    }

    public void ReturnToZoomBeforeFarViewCutscene()
    {
        if (mHudMapController != null)
            mHudMapController.ReturnToZoomBeforeFarView(mFarViewSpeedWhenCutscene);
    }

    public void ReturnToVavoveBeforeFarViewCutscene()
    {
        if (mHudMapController != null)
            mHudMapController.ReturnToVavoveAfterFarView(mFarViewSpeedWhenCutscene);
    }

    /// <summary>
    /// Without a map controller nothing was remembered, so the present zoom counts as the one
    /// before.
    /// </summary>
    public float GetZoomBeforeFarView() => mHudMapController == null ? GetCameraZoom() : mHudMapController.GetZoomBeforeFarView();

    public Vector3 GetPositionBeforeFarView() =>
        mHudMapController == null ? GetCameraPosition() : mHudMapController.GetPositionBeforeFarView();

    private FarViewSettings GetDeviceFarView(bool isHard)
    {
        var c = mManagerController;
        // Sizes other than Small and Medium take the LARGE settings.
        return (mGameManager.GetDeviceSize(), isHard) switch
        {
            (DeviceSize.Small, false) => new(c.SMALLFarView, c.SMALLCenterUseTileMapAsCustomQuad, c.SMALLCenterFarViewCustomQuad, c.SMALLDimensionsFarViewCustomQuad),
            (DeviceSize.Medium, false) => new(c.MEDIUMFarView, c.MEDIUMCenterUseTileMapAsCustomQuad, c.MEDIUMCenterFarViewCustomQuad, c.MEDIUMDimensionsFarViewCustomQuad),
            (_, false) => new(c.LARGEFarView, c.LARGECenterUseTileMapAsCustomQuad, c.LARGECenterFarViewCustomQuad, c.LARGEDimensionsFarViewCustomQuad),
            (DeviceSize.Small, true) => new(c.SMALLFarViewHard, c.SMALLCenterUseTileMapAsCustomQuadHard, c.SMALLCenterFarViewCustomQuadHard, c.SMALLDimensionsFarViewCustomQuadHard),
            (DeviceSize.Medium, true) => new(c.MEDIUMFarViewHard, c.MEDIUMCenterUseTileMapAsCustomQuadHard, c.MEDIUMCenterFarViewCustomQuadHard, c.MEDIUMDimensionsFarViewCustomQuadHard),
            (_, true) => new(c.LARGEFarViewHard, c.LARGECenterUseTileMapAsCustomQuadHard, c.LARGECenterFarViewCustomQuadHard, c.LARGEDimensionsFarViewCustomQuadHard),
        };
    }

    private static FarViewLimit ToLimit(DefaultFarViewLimit limit) =>
        limit == DefaultFarViewLimit.UseTileMap ? FarViewLimit.UseTileMap : FarViewLimit.CustomQuad;

    private Quad GetCustomQuad(FarViewSettings settings)
    {
        // A height of 0 asks for a rectangle measured from the floor. Any other height fixes the
        // width as well: 900 gives about 1600.
        if (settings.Height == 0 && mTileMapGame != null)
            return FitFloor(mTileMapGame);
        var center = settings.UseTileMapCenter && mTileMapGame != null ? mTileMapGame.GetBounds().center : settings.Center;
        return new Quad(new Vector3(center, 0), settings.Height * CustomQuadAspect, settings.Height);
    }

    /// <summary>All floor, as large as the window allows.</summary>
    private static Quad FitFloor(TileMapGame map)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var tile in map.TileList)
        {
            if (tile.mTileInformation != ETileInformation.WALKABLE || tile.IsVoid(true))
                continue;
            min = Vector2.Min(min, new(tile.mPosX, tile.mPosY));
            // A tile's position is its lower left corner, so its other corner lies one tile
            // further; without the 1 the last column and row would be cut off.
            max = Vector2.Max(max, new(tile.mPosX + 1, tile.mPosY + 1));
        }
        (min, max) = (min - sFloorMarginLow, max + sFloorMarginHigh);
        var aspect = (float)Screen.Width / Screen.Height;
        var size = Vector2.Max(max - min, new(FewestColumns, 0));
        // Stretches the side that is too short for the window's shape; both values come from the
        // old size. A floor of 20 by 10 tiles is 22.4 by 13 with its margins, 26 by 13 with the
        // fewest columns, and 26 by 14.625 on a 16:9 screen.
        size = new(MathF.Max(size.X, size.Y * aspect), MathF.Max(size.Y, size.X / aspect));
        // Where the sky ends, the view must not go on.
        var center = Vector2.Max((min + max) / 2, size / 2 - new Vector2(SkyTiles));
        // Up to here everything is in tiles counted from the map's origin; now it becomes world
        // units.
        size *= map.tileSize;
        return new Quad(map.Transform.Position + (center * map.tileSize).ToVector3(), size.X, size.Y);
    }

    private static Quad Union(Quad a, Quad b) => new(
        new Vector3(Vector2.Min(a.bottomLeft, b.bottomLeft), 0),
        new Vector3(Vector2.Max(a.topRight, b.topRight), 0));
}
