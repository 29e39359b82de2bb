/*
 * Runs the flight of a door's broken pieces: Initialize builds the FlyingPieces, ThrowPiezasRotas
 * starts a flight, UpdateState carries it on, and both resets end it.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>The pieces that the black hunter knocks out of a door.</summary>
public class LogicPiezasRotasPuerta : LogicInGame
{
    /// <summary>Seconds that they fly.</summary>
    public float mTotalTimePiezasRotas = 0.5f;

    /// <summary>In world units a second.</summary>
    public float mPiezasRotasSpeed = 100;

    /// <summary>
    /// Null until Initialize has run.
    /// </summary>
    private FlyingPieces mPieces = null!;

    public override void Initialize()
    {
        base.Initialize();
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, null);
        mPieces = new FlyingPieces(Owner.FindChild("GraphicsParent"));
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mPieces.Stop();
    }

    public override void PreResetLevel()
    {
        mPieces.Stop();
        base.PreResetLevel();
    }

    /// <summary>
    /// The direction is used as it comes: with length 1 and the default values the pieces cover
    /// about 50 units, 100 a second for 0.5 seconds.
    /// </summary>
    public void ThrowPiezasRotas(Vector3 aDir) => mPieces.Throw(aDir, GetCurrentTile());

    public void SetUnderWater(bool aWater) => mPieces.SetUnderWater(aWater);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mPieces.Update(mPiezasRotasSpeed, mTotalTimePiezasRotas);
        return currentState;
    }
}
