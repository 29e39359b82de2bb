/*
 * Keeps at most one glowing, pulsing mark per tile, found through sTrailInstances and spawned from
 * sTrailPool. Whoever wants a mark to last fetches it with CreateNewTrailOrGetCurrentOne and calls
 * MarkAsUsed before each update. An unmarked one goes from Idle to Ending, fades, and leaves the
 * table on Deactivated; a mark during the fade brings it back to Idle.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A mark of scent on one tile. It stays as long as some Ultor marks it every frame.</summary>
public class LogicTrail : LogicInGame
{
    public sealed class LogicTrailState : LogicState
    {
        public const int Ending = 2;
    }

    private const float Smallest = 135, Largest = 285, GrowthPerSecond = 50;

    public static readonly TileTable<LogicTrail> sTrailInstances = [];
    public static ObjectPool? sTrailPool;

    private GraphicsSprite mSprite = null!;
    private LightController? mLightController;
    /// <summary>
    /// A mark good for one update: UpdateShowing reads and clears it. Ending leaves it set, so the
    /// return to Idle survives the next check.
    /// </summary>
    private bool mUsed;
    private bool mGoingUp;

    protected override string LogPrefix => "[ LOGIC TRAIL ]";

    public static LogicTrail? CreateNewTrailOrGetCurrentOne(Tile? aTile)
    {
        // A trail already there comes back without being marked, even if it is fading, so the
        // caller has to mark it. A new one is marked below.
        if (aTile is null || sTrailInstances.Has(aTile))
            return sTrailInstances.At(aTile);
        if (sTrailPool?.Spawn<LogicTrail>(aTile.GetTileCenterWorldPosition()) is not { } trail)
            return null;
        trail.StartTrail();
        trail.MarkAsUsed();
        return sTrailInstances[aTile] = trail;
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>();
        // Without a renderer there is no light controller; Ending then has no fade to wait for and
        // deactivates at its first unmarked update.
        if (mSprite.GetComponent<Renderer>() is not { } renderer)
            return;
        mLightController = AddLightController(renderer, GraphicsShaderMode.InfraredHot);
        mLightController.SetFadeOutTime(0.7f);
    }

    public void MarkAsUsed() => mUsed = true;

    public void StartTrail()
    {
        SetNewState(To(LogicState.Idle));
        mSprite.SetRandomFrame();
        mSprite.SetSize(new Vector2(Dice.Range(172.5f, 247.5f)));
        mGoingUp = Dice.Value > 0.5f;
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicTrailState.Ending);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mLightController?.UpdateLight();
        return State switch
        {
            LogicState.Idle => UpdateShowing(),
            LogicTrailState.Ending when mUsed => To(LogicState.Idle),
            LogicTrailState.Ending => mLightController?.GetLightState() == LightState.FadeOut ? currentState : Deactivated,
            LogicState.Deactivated => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle:
                mLightController?.SetLightState(LightState.FadeIn);
                mSprite.SetAnimation("Idle", Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left);
                break;
            case LogicTrailState.Ending:
                mLightController?.SetLightState(LightState.FadeOut);
                break;
            case LogicState.Deactivated:
                mLightController?.SetLightState(LightState.Off);
                // Frees the tile, so that the next request for it spawns a trail instead of
                // getting this finished one.
                sTrailInstances.RemoveOwn(GetCurrentTile(), this);
                break;
            default:
                LogUnknownState("[ LOGIC TRAIL  ]", "ChangeState", newState.mainState);
                break;
        }
    }

    private StatePair UpdateShowing()
    {
        var size = mSprite.GetWidth() + (mGoingUp ? GrowthPerSecond : -GrowthPerSecond) * Time.Delta;
        // Turns round at the limits: growing from 284 by 5 gives 289, which flips the direction
        // and is drawn as 285. A full swing of 150 units takes 3 seconds.
        mGoingUp = size < Smallest || (mGoingUp && size <= Largest);
        mSprite.SetSize(new Vector2(Math.Clamp(size, Smallest, Largest)));
        var isUsed = mUsed;
        mUsed = false;
        return isUsed ? currentState : To(LogicTrailState.Ending);
    }
}
