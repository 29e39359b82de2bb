/*
 * Places the fire on the spider's back and sheds small flames around it. While
 * mFuegoSpriteFollowsAranea is set, FollowWithFire puts the fire on the side away from the wall.
 * For a turn StartFireTurn first works out seven places and angles from a table, and
 * FollowWithFire then blends between them by the frame of the spider's animation.
 * UpdateRandomFires works apart from this, on its own timer. Without the fire sprite the placing
 * methods do nothing.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The fire on the scorched one's back, and the small flames that it sheds.
public partial class LogicAranea
{
    private const float FireHeight = 135;
    /// <summary>
    /// Each table below needs this many entries, since StartFireTurn reads them all by index.
    /// </summary>
    private const int TurnKeys = 7;

    private static readonly Vector2 sFireSize = new(498, 285), sTurningFireSize = new(498, 200);

    // The figure within its picture during each turn: x, y, degrees. These are the keys of sprites/creatures/aranea.moves.
    private static readonly Vector3[] sOuterCorner =
    [
        new(86, 246, 0), new(-17, 249, 4), new(-125, 249, 18), new(-221, 221, 45),
        new(-249, 125, 72), new(-249, 17, 86), new(-246, -86, 90),
    ];
    private static readonly Vector3[] sInnerCorner =
    [
        new(18, -184, 0), new(43, -168, 9), new(70, -141, 26), new(103, -103, 45),
        new(141, -70, 64), new(168, -43, 81), new(184, -18, 90),
    ];
    private static readonly Vector3[] sWallChange =
        [new(0, 0, 0), new(0, 0, 15), new(0, 0, 45), new(0, 0, 90), new(0, 0, 135), new(0, 0, 165), new(0, 0, 180)];
    private static readonly Vector3[] sHolePassage =
        [new(0, 166, 0), new(0, 149, 25), new(0, 91, 70), new(0, 0, 90), new(0, -91, 110), new(0, -149, 155), new(0, -166, 180)];

    /// <summary>
    /// Filled by StartFireTurn for the current turn, and stale until the next one.
    /// </summary>
    private readonly Vector2[] mFuegoDisplacements = new Vector2[TurnKeys];
    private readonly float[] mFuegoRotations = new float[TurnKeys];
    private GraphicsSprite? mSpriteFuego1;
    private Transform? mSpriteFuegoDisplacer;
    private bool mFuegoSpriteFollowsAranea;
    private float mTimeForNextFire;

    private void FindFire()
    {
        mSpriteFuego1 = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/FuegoDisplacer/Fuego1");
        // The parent carries the position and the sprite itself only the angle, as PlaceFire
        // shows.
        mSpriteFuegoDisplacer = mSpriteFuego1.Transform.Parent;
    }

    private void ResetFire()
    {
        if (mSpriteFuego1 == null)
            return;
        ScheduleNextFire();
        mSpriteFuego1.Enable();
        SetFuegoIdleAnimation();
    }

    private void SetFuegoIdleAnimation()
    {
        mSpriteFuego1?.SetAnimation("Idle");
        mSpriteFuego1?.SetSize(sFireSize * mSpriteIncrFactor);
    }

    private void StartFireTurn(in Pose pose)
    {
        if (mSpriteFuego1 == null)
            return;
        // The second number makes the fire's turn last longer than the spider's, except at an
        // outer corner, where both take the same time.
        var (keys, stretch) = mCurrentMovement switch
        {
            AraneaMovement.ChangeWall => (sWallChange, 1.8f),
            AraneaMovement.Hole => (sHolePassage, 1.8f),
            _ => IsExternalCorner(mCurrentMovement) ? (sOuterCorner, 1) : (sInnerCorner, 1.33f),
        };
        // Facing Left flips x and the angle: the last outer key (-246, -86, 90) becomes (246, -86,
        // -90).
        var mirror = pose.Facing == Orientation8.Left ? -1 : 1;
        for (var i = 0; i < TurnKeys; i++)
        {
            mFuegoRotations[i] = pose.Rotation + mirror * keys[i].Z;
            // The figure's place in the picture, turned and scaled, plus the fire's height along
            // the figure's own up. At 90 degrees (0, 135) turns into (-135, 0).
            mFuegoDisplacements[i] = Turned(new(mirror * keys[i].X, keys[i].Y), pose.Rotation) * mSpriteIncrFactor
                + Turned(new(0, FireHeight), mFuegoRotations[i]);
        }
        mSpriteFuego1.SetAnimationTime("Giro2", stretch * mSprite.GetAnimationDuration(pose.Animation));
        mSpriteFuego1.SetAnimation("Giro2", IsWalkingClockwise() ? Orientation8.Right : Orientation8.Left);
        mSpriteFuego1.SetSize(sTurningFireSize * mSpriteIncrFactor);
        // Brings the first flame of the turn forward.
        mTimeForNextFire = Dice.Value * 0.05f;
    }

    private void FollowWithFire()
    {
        if (mSpriteFuego1 == null)
            return;
        if (mFuegoSpriteFollowsAranea)
        {
            // While climbing the fire sinks or rises with the height of the sprite, and sits at
            // 105 when that equals the fire's own height.
            var height = State == LogicAraneaState.Climb ? 105 * mSprite.GetHeight() / (sFireSize.Y * mSpriteIncrFactor) : FireHeight;
            // The figure is off the middle of its walking picture, and the fire is not.
            var middle = mSprite.GetCurrentAnimation() is "Idle" or "Walk" ? Inset - WalkPlace : Vector2.Zero;
            PlaceFire(middle - TowardsWall * height, WallRotation);
            return;
        }
        // A turn has more frames than keys.
        var at = (TurnKeys - 1f) * mSprite.GetCurrentFrame() / Math.Max(1, mSprite.GetNumberOfFrames() - 1);
        // With 13 frames, frame 5 gives 2.5, halfway between keys 2 and 3. The last frame gives 6,
        // so the key is capped at 5 to leave a next one to blend with.
        var key = Math.Min((int)at, TurnKeys - 2);
        PlaceFire(
            Vector2.Lerp(mFuegoDisplacements[key], mFuegoDisplacements[key + 1], at - key),
            float.Lerp(mFuegoRotations[key], mFuegoRotations[key + 1], at - key));
    }

    private void PlaceFire(Vector2 offset, float rotation)
    {
        // Callers have checked that the fire exists, so neither part is null here.
        mSpriteFuegoDisplacer!.Position = mSprite.Transform.Position + new Vector3(offset, -0.01f);
        mSpriteFuego1!.Transform.LocalAngles = new Vector3(0, 0, rotation);
    }

    private void UpdateRandomFires()
    {
        // The timer runs only for the scorched one.
        if (!IsChamuscada || (mTimeForNextFire -= Time.Delta) >= 0)
            return;
        var place = GetPosition() + Scatter(IsTurn(mCurrentMovement) ? 200 : 100);
        if (IsOnGrid(place))
            LogicFlame.CreateAraneaChamuscadaFlame(place, Dice.Range(0.3f, 0.6f), Wall);
        // Also set when the place was off the grid, so it waits for the next turn of the timer and
        // does not try again each frame.
        ScheduleNextFire();
    }

    /// <summary>
    /// Flames come about five times as often during a turn.
    /// </summary>
    private void ScheduleNextFire() => mTimeForNextFire = IsTurn(mCurrentMovement) ? Dice.Range(0.1f, 0.2f) : Dice.Range(0.5f, 1);

    private static Vector2 Turned(Vector2 vector, float degrees) =>
        Vector2.Transform(vector, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));
}
