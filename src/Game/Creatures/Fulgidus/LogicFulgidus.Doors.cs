using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Through a shut door: down before it, under it, up behind it. Two sprites show it, since only one side may be flooded.
public partial class LogicFulgidus
{
    /// <summary>It must be short of the door's middle by more than this, and no further off the line through it.</summary>
    private const float DoorTolerance = 5;

    private const float CorrectionAcrossDoor = -160;

    private Tile? mLastTileDoorPassed;
    private LogicDoorBase? _doorToPass;
    private Tile? _tileBeforeDoorToPass, _tileAfterDoorToPass;
    private Orientation8 mOrientationBeforeDoor;
    private bool _doorOpenedBeforeThanExpected;
    private OrientationBasic mCutOfHalfBefore, mCutOfHalfBeyond;

    private bool IsDoorOpen => _doorToPass != null && _doorToPass.IsOpen();

    /// <summary>Zero in a diagonal facing.</summary>
    private Vector2 Ahead => GetOrientation8() switch
    {
        Orientation8.Up => Vector2.UnitY,
        Orientation8.Right => Vector2.UnitX,
        Orientation8.Down => -Vector2.UnitY,
        Orientation8.Left => -Vector2.UnitX,
        _ => Vector2.Zero,
    };

    private bool PassDoorConditions()
    {
        if (GetCurrentTile() is not { } tile || !TileZonesController.GetInstance().IsClosedDoorTileExceptEnergyDoor(tile))
            return false;
        var (toDoor, ahead) = (tile.GetTileCenterWorldPosition() - GetPosition().ToVector2(), Ahead);
        var distance = Vector2.Dot(toDoor, ahead);
        return distance > DoorTolerance && (toDoor - distance * ahead).Length() <= DoorTolerance;
    }

    private StatePair StartDoorPass()
    {
        mLastTileDoorPassed = GetCurrentTile();
        return To(LogicFulgidusState.DoorPassStart);
    }

    private void EnterDoorPassStart()
    {
        mOrientationBeforeDoor = GetOrientation8();
        _fxDoorPass?.Play();
        _fxMove?.Stop();
        _doorOpenedBeforeThanExpected = false;
        CatchDoorPassTiles();
        UpdateInWaterEachPart();
        SetTruncateSpriteDirection();
        CutHalves(before: 0, beyond: 1);
        SetPassDoorOffset(LogicFulgidusState.DoorPassStart);
        mChorroSprite.Disable();
        PlayOnBothHalves("DoorPassStart");
    }

    private void EnterDoorPass()
    {
        // Upwards, the half beyond is behind the door.
        CutHalves(before: 0.5f, beyond: GetOrientation8() == Orientation8.Up ? 1 : 0.5f);
        CenterInDoor();
        SetPassDoorOffset(LogicFulgidusState.DoorPass);
        PlayOnBothHalves("DoorPass");
    }

    private StatePair UpdateDoorPass(int next)
    {
        if (State == LogicFulgidusState.DoorPass)
            CenterInDoor();
        UpdateInWaterEachPart();
        if (!IsDoorOpen)
            return mSprite.IsAnimationDone() ? To(next) : currentState;
        _doorOpenedBeforeThanExpected = true;
        ForceLookAtDown();
        return To(LogicFulgidusState.DoorPassEnd);
    }

    private void EnterDoorPassEnd()
    {
        SetPassDoorOffset(LogicFulgidusState.DoorPassEnd);
        ShowWhole();
        if (_doorOpenedBeforeThanExpected)
            CenterInDoor();
        else
            MoveToFinalPositionAfterPassDoor();
        PlayOnBothHalves("DoorPassEnd");
    }

    private StatePair UpdateDoorPassEnd()
    {
        UpdateInWaterEachPart();
        if (!_doorOpenedBeforeThanExpected && IsDoorOpen && GetOrientation8() != Orientation8.Down)
        {
            _doorOpenedBeforeThanExpected = true;
            ForceLookAtDown();
            CenterInDoor();
            mSprite.ForceEndAnimation();
            mPassDoorSprite.ForceEndAnimation();
            PlayOnBothHalves("DoorPassEnd");
        }
        return mSprite.IsAnimationDone() ? To(LogicFulgidusState.DoorPassEndGoToTileCenter) : currentState;
    }

    private void EnterLeavingDoor()
    {
        SetPathfindLayerMask(mPathLayerMask);
        if (mTilemapModule.GetTile(mLastTileDoorPassed, mOrientationBeforeDoor) is { } beyond)
            SearchPathfind(beyond);
        EnterMove();
    }

    private StatePair UpdateLeavingDoor(bool hasPrey)
    {
        if (!HasPathfind() && !IsSearchingPathfind())
        {
            if (!hasPrey)
                return To(LogicState.Idle);
            mPath!.ClonePath(mPathToCurrentTarget);
            return To(LogicFulgidusState.Move);
        }
        SetWalkAnimation();
        ShowWading(mSprite, IsInsideWater());
        if (HasPathfind())
            ProcessPathfindOrWait();
        return PassDoorConditions() ? StartDoorPass() : currentState;
    }

    private void CatchDoorPassTiles()
    {
        var (tile, facing) = (GetCurrentTile(), GetOrientation8());
        _doorToPass = TileZonesController.GetInstance().GetDoor(tile);
        _tileAfterDoorToPass = mTilemapModule.GetTile(tile, facing);
        _tileBeforeDoorToPass = mTilemapModule.GetTile(tile, GetReverseOrientation(facing));
    }

    private void CenterInDoor()
    {
        if (mLastTileDoorPassed is not null)
            CenterInTile(mLastTileDoorPassed);
    }

    /// <summary>Just over the far edge of the door's tile.</summary>
    private void MoveToFinalPositionAfterPassDoor()
    {
        if (mLastTileDoorPassed is { } door)
            MoveToPosition(door.GetTileCenterWorldPosition() + Ahead * (door.GetTileMapTileSize() / 2 + Vector2.One), true, true);
    }

    private void UpdateInWaterEachPart()
    {
        ShowWading(mPassDoorSprite, _tileBeforeDoorToPass?.IsFlooded(true) == true);
        ShowWading(mSprite, _tileAfterDoorToPass?.IsFlooded(true) == true);
    }

    private void SetTruncateSpriteDirection() => (mCutOfHalfBefore, mCutOfHalfBeyond) = GetOrientation8() switch
    {
        Orientation8.Up => (OrientationBasic.Up, OrientationBasic.Down),
        Orientation8.Right or Orientation8.Left => (OrientationBasic.Left, OrientationBasic.Right),
        Orientation8.Down => (OrientationBasic.Down, OrientationBasic.Up),
        _ => (mCutOfHalfBefore, mCutOfHalfBeyond),
    };

    private void ShowWhole() => CutHalves(before: 1, beyond: 0);

    private void CutHalves(float before, float beyond)
    {
        // The cut of the last door may have come from the other side.
        mPassDoorSprite.UnTruncate();
        mSprite.UnTruncate();
        mPassDoorSprite.Truncate(before, mCutOfHalfBefore);
        mSprite.Truncate(beyond, mCutOfHalfBeyond);
    }

    private void SetPassDoorOffset(int passDoorStep)
    {
        if (Ahead == Vector2.Zero)
            return;
        var facing = GetOrientation8();
        var offset = (facing, passDoorStep) switch
        {
            (Orientation8.Up or Orientation8.Down, LogicFulgidusState.DoorPass) => new Vector3(-10, -20, 0),
            (Orientation8.Up, LogicFulgidusState.DoorPassEnd) => new Vector3(0, -46, 0),
            (Orientation8.Down, _) => new Vector3(-10, 60, 0),
            _ => new Vector3(-10, 50, 0),
        };
        mPassDoorSprite.SetOffset(offset);
        var startsFromAbove = facing == Orientation8.Down && passDoorStep == LogicFulgidusState.DoorPassStart;
        mSprite.SetOffset(startsFromAbove ? offset with { Y = 150 } : offset);
        SetGraphicsPositionParams(Ahead.X == 0 ? CorrectionAcrossDoor : BaseCorrection, GraphicsZ.PERSONAJES);
    }

    private void PlayOnBothHalves(string animation)
    {
        PlayFacing(mSprite, animation);
        PlayFacing(mPassDoorSprite, animation);
    }
}
