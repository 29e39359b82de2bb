/*
 * Covers one tile with a stream's spray and reports what touches it there to the stream.
 * CreateNewWaterTonguePart takes a part from the pool, files it under its tile and flags the tile;
 * SetTongue ties it to its stream. SetGiro, SetStartDoor and SetSalpicon dress the sprite first
 * and ask for their state last, and ChangeState then shows it. UpdateState looks for contacts, and
 * entering Idle or Deactivated cuts the tie to stream and tile.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One tile of a stream: it catches whoever touches it, and shows the spray there. Its stream chooses its state.</summary>
public class LogicWaterTonguePart : LogicInGame
{
    public sealed class LogicWaterTonguePartState : LogicState
    {
        /// <summary>
        /// In Start and End both sprites stay off and UpdateState looks for no contacts.
        /// </summary>
        public const int Start = 2;
        public const int End = 3;

        /// <summary>The stream runs against a wall.</summary>
        public const int Giro = 4;

        /// <summary>It bursts out of its source.</summary>
        public const int StartDoor = 5;

        /// <summary>It slops over one side.</summary>
        public const int Salpicon = 6;
    }

    public static readonly TileTable<LogicWaterTonguePart> sWaterTonguePartInstances = [];
    public static ObjectPool? sWaterTonguePartPool;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSprite2 = null!;
    private PhysicsComponent mTrigger = null!;

    protected override string LogPrefix => "[ LOGIC WaterTongue ]";

    /// <summary>
    /// Returns null, with the tile untouched, when there is no pool or it yields no part. The
    /// orientation goes in through the spawn callback, as EnterIdle picks the tail animation by it.
    /// </summary>
    public static LogicWaterTonguePart? CreateNewWaterTonguePart(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWaterTongue, Tile t)
    {
        if (sWaterTonguePartPool?.Spawn<LogicWaterTonguePart>(aPosition.ToVector2(), made => made.InitialOrientation = aStartOrientation)
            is not { } part)
            return null;
        t.mHaveWaterTongue = true;
        return sWaterTonguePartInstances[t] = part;
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSprite2 = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite2");
        mTrigger = Part<PhysicsComponent>();
    }

    public LogicWaterTongue? GetTongue() => mWaterTongue;

    public void SetTongue(LogicWaterTongue? aTongue) => mWaterTongue = aTongue;

    public bool IsActive() => mWaterTongue != null && State > LogicState.Deactivated && mWaterTongue.IsActive();

    public void ForceEnd() => mWaterTongue?.ForceEnd();

    /// <summary>
    /// Pushes the picture 40 units towards aFrom and turns it to match: Right gives x 40 and -90
    /// degrees. Any direction but the four straight ones keeps the last place and angle.
    /// </summary>
    public void SetGiro(Orientation8 aFrom, Orientation8 aTo)
    {
        mSprite.SetAnimation("Giro");
        // This also lifts an earlier truncation, so it has to come before the Truncate below,
        // which it would otherwise undo.
        SetWholeSize(731, 707);
        switch (aFrom)
        {
            case Orientation8.Up: Place(0, 40, 0); break;
            case Orientation8.Right: Place(40, 0, -90); break;
            case Orientation8.Down: Place(0, -40, -180); break;
            case Orientation8.Left: Place(-40, 0, 90); break;
        }
        // Only the wall behind has a face to splash against.
        if (aFrom is Orientation8.Right or Orientation8.Down or Orientation8.Left && aTo != LogicWaterTongue.GetReverse(aFrom))
            mSprite.Truncate(0.27f, OrientationBasic.Up);
        SetNewState(To(LogicWaterTonguePartState.Giro));
    }

    /// <summary>
    /// The size follows the axis of aDir. A direction off both axes keeps the former size and any
    /// truncation, since SetWholeSize is then not called.
    /// </summary>
    public void SetStartDoor(Orientation8 aDir)
    {
        if (aDir is Orientation8.Up or Orientation8.Down)
            SetWholeSize(371, 265);
        else if (aDir is Orientation8.Right or Orientation8.Left)
            SetWholeSize(450, 400);
        mSprite.SetAnimation("Start", aDir, SpriteNamesOrientationMode.XUpDown);
        Place(0, 50, 0);
        SetNewState(To(LogicWaterTonguePartState.StartDoor));
    }

    /// <summary>
    /// Throws the splash to one side of the flow at random. For Up, a roll of 0.3 makes side -1, so
    /// x is -80 and the angle 90; a roll of 0.5 or more gives x 80 and -90.
    /// </summary>
    public void SetSalpicon(Orientation8 aDir)
    {
        var side = Dice.Value < 0.5f ? -1 : 1;
        if (aDir is Orientation8.Up or Orientation8.Down)
            Place(80 * side, 0, -90 * side);
        else if (aDir is Orientation8.Right or Orientation8.Left)
            Place(0, 80 * side, side < 0 ? 180 : 0);
        SetWholeSize(353, 270);
        mSprite.SetAnimation("Salpicon");
        mSprite.SetRandomFrame();
        SetNewState(To(LogicWaterTonguePartState.Salpicon));
    }

    /// <summary>
    /// A body that goes on touching is handed to the stream again at each check, so AddLogicToDrag
    /// meets the same one repeatedly.
    /// </summary>
    public void CheckCollisions()
    {
        if (mWaterTongue == null || mWaterTongue.HasFinish() || GetCurrentTile() is not { } tile)
            return;
        var contacts = mTrigger.GetCollisions();
        for (var i = 0; i < contacts.Count; i++)
        {
            var other = contacts[i].otherPhysics;
            if (other.RecieveLogicInGameNotify && other.GetLogicAssociated() is { } logic && !logic.IsDead())
                mWaterTongue.AddLogicToDrag(logic, tile);
        }
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicWaterTonguePartState.Start, LogicWaterTonguePartState.End, LogicWaterTonguePartState.Giro,
            LogicWaterTonguePartState.StartDoor, LogicWaterTonguePartState.Salpicon);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        SetGraphicsPositionParams(State == LogicWaterTonguePartState.StartDoor ? -25 : -30, GraphicsZ.PERSONAJES);
        if (State > LogicWaterTonguePartState.Salpicon)
            return UnknownState();
        if (State is LogicState.Idle or >= LogicWaterTonguePartState.Giro)
            CheckCollisions();
        return currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        mSprite.Disable();
        mSprite2.Disable();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: Detach(); break;
            case LogicWaterTonguePartState.Start or LogicWaterTonguePartState.End: break;
            case >= LogicWaterTonguePartState.Giro and <= LogicWaterTonguePartState.Salpicon: mSprite.Enable(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Prepares the tail but leaves it hidden, as ChangeState has just disabled both sprites.
    /// </summary>
    private void EnterIdle()
    {
        mSprite.SetAnimation("Tail", InitialOrientation, false, SpriteNamesOrientationMode.XUpDown);
        Detach();
    }

    /// <summary>
    /// The tile is looked up from where the part stands now, so it must still be on the tile it was
    /// filed under. The flag falls only when RemoveOwn returns true for this part.
    /// </summary>
    private void Detach()
    {
        mWaterTongue = null;
        if (GetCurrentTile() is { } tile && sWaterTonguePartInstances.RemoveOwn(tile, this))
            tile.mHaveWaterTongue = false;
    }

    private void SetWholeSize(float width, float height)
    {
        mSprite.SetSize(width, height);
        mSprite.UnTruncate();
    }

    private void Place(float x, float y, float degrees)
    {
        mSprite.Transform.LocalPosition = new Vector3(x, y, 0);
        mSprite.Transform.LocalAngles = new Vector3(0, 0, degrees);
    }
}
