using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the swarm leaves of a scorched spider. It flies out of the ship like a floor plate, only slower.</summary>
public class LogicAraneaBone : LogicVoidFlyingObject
{
    private const float SpeedInSpace = 220, TopSpeed = 500, Acceleration = 250;

    private bool mOutSideShip;
    private LogicAranea? mAranea;
    private AudioComponent? mFxOssos;

    public override void Initialize()
    {
        IsAraneaBone = true;
        base.Initialize();
        mGoToVoidSpeed = SpeedInSpace;
        mFxOssos = FindSound("FxOssos");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mGoToVoidSpeed = SpeedInSpace;
        mOutSideShip = false;
        SetDrawLayer(GraphicsZ.ASSETS_CASCO_0);
    }

    public override LogicInGame? GetHead() => mAranea;

    public void SetAranea(LogicAranea lAranea)
    {
        mAranea = lAranea;
        SetHome(lAranea.GetPosition());
    }

    /// <param name="hole">The torn-out tile under the spider, which knows the way out; none in open space.</param>
    public void Launch(Vector3 place, LogicVoidTile? hole)
    {
        SetHome(place);
        mGameManager.ResetGameObject(this);
        GoToVoid(Orientation8.Down);
        SetFinishedRespawn(false);
        if (hole != null)
            SetPathToVoidStartPoint(hole.Route, hole.GetStartPointToExitShip());
        else
            SetNextTileGoingTo();
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (mOutSideShip)
            SetDrawLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    protected override void SetCurrentRotation() => mGraphicsScaler.Rotate(new Vector3(0, 0, Time.Delta * mTileRotationSpeed * 0.3f));

    protected override void SetInitialRotation() => mGraphicsScaler.LocalAngles = Vector3.Zero;

    protected override void SetNextTileGoingTo()
    {
        base.SetNextTileGoingTo();
        if (mAranea != null)
        {
            var (x, y) = Sides.StepTo(mAranea.GetOrientation8());
            var along = Dice.Range(-1.5f, 1.5f);
            DriftOffIfAimless(Vector2.Normalize(new Vector2(along * y - x, along * x - y)));
        }
        if (!mOutSideShip)
            SetDrawLayer(GraphicsZ.ASSETS_CASCO_0);
    }

    protected override void OnOutSideShip()
    {
        if (!mOutSideShip)
            mFxOssos?.Play();
        mOutSideShip = true;
        SetDrawLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    protected override void MoveByDirection(Vector3 aDirection)
    {
        var change = Acceleration * Time.Delta;
        mGoToVoidSpeed = mOutSideShip ? MathF.Max(mGoToVoidSpeed - change, SpeedInSpace) : MathF.Min(mGoToVoidSpeed + change, TopSpeed);
        if (!mTilemapModule.CheckPosition((GetGraphicsWorldPosition() + aDirection * mGoToVoidSpeed * Time.Delta).ToVector2()))
            SetDrawLayer(GraphicsZ.TILES_VOLADORAS);
        base.MoveByDirection(aDirection);
    }

    private void SetHome(Vector3 place)
    {
        mTileGraphicsInitialPosition = place.ToVector2();
        SetInitialPosition(mTileGraphicsInitialPosition);
    }
}
