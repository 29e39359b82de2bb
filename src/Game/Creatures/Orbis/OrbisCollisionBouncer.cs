using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The end of a roll: on into the obstacle, then more slowly back to the middle of the tile before it.</summary>
public sealed class OrbisCollisionBouncer
{
    public const float HALF_TILE_DISTANCE = 83;
    private const float SPEED_VARIATION_ON_HIT = 500;
    private const float LeastSpeedBack = 100;

    /// <summary>Seconds without headway after which it has met something sooner than planned.</summary>
    private const float Patience = 0.07f;

    private readonly Headway mHeadway = new();
    private PhysicsMovableGuided _Mover = null!;
    private Tile _hitTile = null!, _landTile = null!;
    private float _offset;
    private Action? _onHit, _onEnd;
    private bool _hasHit;
    private Vector2 _guidedDir;
    private Vector2 _landToCurrPosDir;
    private float mSpeedLost;

    public bool IsFinished { get; private set; }

    public bool CanUpdate { get; private set; }

    public bool IsHitMomentum => Vector2.Distance(_hitTile.GetTileCenterWorldPosition(), Position) <= _offset;

    public Vector2 LandToCurrPositionVector => (_landTile.GetTileCenterWorldPosition() - Position).NormalizedOrZero();

    private Vector2 Position => _Mover.Transform.Position.ToVector2();

    public void Setup(PhysicsMovableGuided physicsMovableGuided, Action onHit, Action onEnd)
    {
        (_Mover, _onHit, _onEnd) = (physicsMovableGuided, onHit, onEnd);
        IsFinished = CanUpdate = _hasHit = false;
    }

    /// <param name="offset">How far into the hit tile it gets; below zero it stops short of it.</param>
    public void Start(Tile hitTile, Tile landTile, float offset)
    {
        (_hitTile, _landTile, _offset) = (hitTile, landTile, HALF_TILE_DISTANCE - offset);
        _guidedDir = (hitTile.GetTileCenterWorldPosition() - landTile.GetTileCenterWorldPosition()).NormalizedOrZero();
        IsFinished = _hasHit = false;
        CanUpdate = true;
        mHeadway.Reset();
    }

    public void Update()
    {
        if (IsFinished)
            return;
        var isHeldBack = mHeadway.SecondsWithout(Position, _guidedDir) > Patience;
        if (!_hasHit && (IsHitMomentum || isHeldBack))
            Hit();
        else if (_hasHit && (HasPassedLanding() || isHeldBack))
            Land();
        else
            _Mover.MoveByDirection(_guidedDir.ToVector3(), aIgnoreRayCastChecks: true);
    }

    // Stopped short of the middle, it has that behind it from the start.
    private bool HasPassedLanding() =>
        !Maths.Approximately(LandToCurrPositionVector, _landToCurrPosDir) || Vector2.Dot(_landToCurrPosDir, _guidedDir) < 0;

    private void Hit()
    {
        _hasHit = true;
        _guidedDir = -_guidedDir;
        _landToCurrPosDir = LandToCurrPositionVector;
        mHeadway.Reset();
        _onHit?.Invoke();
        mSpeedLost = MathF.Min(SPEED_VARIATION_ON_HIT, _Mover.GetSpeed() - LeastSpeedBack);
        _Mover.DecreaseSpeed(mSpeedLost);
    }

    private void Land()
    {
        IsFinished = true;
        _Mover.MoveToPosition(_landTile.GetTileCenterWorldPosition());
        _Mover.IncreaseSpeed(mSpeedLost);
        _onEnd?.Invoke();
    }
}
