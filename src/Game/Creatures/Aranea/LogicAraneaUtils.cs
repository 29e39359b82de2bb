using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One of the spider's marks: a web, a wall being broken, the dent of a leg or its sparks.</summary>
public partial class LogicAraneaUtils : LogicInGame
{
    public sealed class LogicAraneaUtilsState : LogicState
    {
        public const int WebStart = 2;
        public const int WebIdle = 3;
        public const int BreakTileStart = 4;
        public const int BreakTileEnd = 5;
        public const int LegHitStart = 6;
        public const int LegHitEnd = 7;
        public const int LegHitExplosion = 8;
    }

    public static ObjectPool? sAraneaUtilsPool;

    /// <summary>The facing that it was given.</summary>
    public Orientation8 mEffectOrientationOriginal;

    private Orientation8 mEffectOrientation;
    private GraphicsSprite mSpriteCold = null!, mSpriteOverCold = null!;
    private GraphicsTileSync mTileSyncOver = null!;
    private LightController? mLightController;

    protected override string LogPrefix => "[ LOGIC ARANEA UTILS ]";

    private bool IsUpright => mEffectOrientation is Orientation8.Up or Orientation8.Down;

    private bool IsSideways => mEffectOrientation is Orientation8.Right or Orientation8.Left;

    public override void Initialize()
    {
        base.Initialize();
        mSpriteCold = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mSpriteOverCold = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Graphics");
        mTileSyncOver = Part<GraphicsTileSync>("GraphicsParentOver");
        mTileSyncOver.Initialize();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mLightController = AddLightController(mSpriteCold.GetComponent<Renderer>()!, GraphicsShaderMode.LightControllerCold);
        mGameManager.SubscribeToInfraredChanges(this);
    }

    public override void PreResetLevel()
    {
        if (IsTilemapWeb)
            SetEffectOrientation(WebType.Up);
        base.PreResetLevel();
        foreach (var sprite in (ReadOnlySpan<GraphicsSprite>)[mSpriteCold, mSpriteOverCold])
        {
            sprite.ForceEndAnimation();
            sprite.UnTruncate();
            sprite.Transform.LocalAngles = Vector3.Zero;
        }
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (IsTilemapWeb)
        {
            SetNewState(To(LogicAraneaUtilsState.WebIdle));
            return;
        }
        if (GetCurrentTile() is { } tile && !mGameManager.TileIsAraneaDefaultWebTile(tile))
            sAraneaWebInstances.RemoveOwn(tile, this);
        Disable();
    }

    public GraphicsSprite GetSprite() => mSpriteCold;

    public void SetEffectOrientation(Orientation8 aOrientation) => mEffectOrientation = mEffectOrientationOriginal = aOrientation;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicAraneaUtilsState.WebStart; state <= LogicAraneaUtilsState.LegHitExplosion; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => IsTilemapWeb ? To(LogicAraneaUtilsState.WebIdle) : currentState,
        LogicAraneaUtilsState.WebStart => mSpriteCold.animationDone ? To(LogicAraneaUtilsState.WebIdle) : currentState,
        LogicAraneaUtilsState.LegHitStart => UpdateLegHit(),
        LogicAraneaUtilsState.LegHitEnd => UpdateDent(),
        LogicAraneaUtilsState.LegHitExplosion => mSpriteCold.animationDone ? Deactivated : currentState,
        LogicState.Deactivated or LogicAraneaUtilsState.WebIdle or LogicAraneaUtilsState.BreakTileStart
            or LogicAraneaUtilsState.BreakTileEnd => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        EnterAnyState();
        switch (newState.mainState)
        {
            case LogicState.Idle: break;
            case LogicState.Deactivated: mSpriteCold.Disable(); break;
            case LogicAraneaUtilsState.WebStart: EnterWebStart(); break;
            case LogicAraneaUtilsState.WebIdle: EnterWebIdle(); break;
            case LogicAraneaUtilsState.BreakTileStart: EnterBreakTileStart(); break;
            case LogicAraneaUtilsState.BreakTileEnd: EnterBreakTileEnd(); break;
            case LogicAraneaUtilsState.LegHitStart: EnterLegHit(); break;
            case LogicAraneaUtilsState.LegHitEnd: EnterDent(); break;
            case LogicAraneaUtilsState.LegHitExplosion: EnterExplosion(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>From the pool, unless one is given. None off the grid.</summary>
    private static LogicAraneaUtils? Put(Vector2 place, LogicAraneaUtils? mark = null)
    {
        if (!TilemapModule.GetInstance().CheckPosition(place))
            return null;
        mark ??= sAraneaUtilsPool?.Take<LogicAraneaUtils>();
        if (mark == null)
            return null;
        mark.SetInitialPosition(place);
        GameManager.GetInstance().ResetGameObject(mark);
        mark.Enable();
        return mark;
    }

    private void EnterAnyState()
    {
        mLightController?.SetLightState(LightState.Idle);
        mSpriteOverCold.Disable();
        SetOverLayer(GraphicsZ.CASCO_2);
        // A little chance in the depth keeps marks at one place from flickering.
        SetDepth(-Dice.Value, GraphicsZ.PERSONAJES);
    }

    // A mark that has never been used lies off the grid, where it has no depth.
    private void SetDepth(float baseCorrection, GraphicsZ layer, float offsetY = 0)
    {
        if (mGraphicsTileSyncInterface is { } sync)
            sync.Offset.Y = offsetY;
        SetGraphicsPositionParams(baseCorrection, layer, GetCurrentTile() is not null);
    }

    private void SetOverLayer(GraphicsZ layer)
    {
        mTileSyncOver.PositionType = layer;
        if (GetCurrentTile() is not null)
            mTileSyncOver.UpdateGraphicsSync();
    }

    private void MoveToTileCentre(Vector2 offset = default)
    {
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile.GetTileCenterWorldPosition() + offset, true, false);
        UpdateTileSyncComponents();
    }

    private void Turn(float degrees) => mSpriteCold.Transform.LocalAngles = new Vector3(0, 0, degrees);
}
