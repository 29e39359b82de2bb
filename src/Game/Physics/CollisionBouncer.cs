/*
 * Plays a two-leg bounce driven by the distance travelled. Init stores the targets and callbacks
 * and starts the outward leg; each Update adds to _currDist, places the object, and turns round or
 * finishes once the leg's length is exceeded. Update does nothing until Init has run, and a later
 * Init restarts the bounce from wherever the object is then.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Moves an object out to a point and back, as a bounce. The object updates it every frame.</summary>
public sealed class CollisionBouncer
{
    private LogicInGame _LogicInGame = null!;
    private float _goSpeedRatio = 1;
    private float _backSpeedRatio = 1;
    private Action? _onCollision;
    private Action? _onAnimation;
    private Action? _onBounceEnded;
    private Vector2 _forthVector;
    private float _currDist;
    private float _forthDist;
    private float _backDist;
    private bool _goingForth;
    private float _baseSpeed;
    private Vector2 _targetGoPosition;
    private Vector2 _targetBackPosition;
    private Vector2 _initialPosition;

    /// <summary>
    /// True until Init, so an earlier Update returns before it touches the unset _LogicInGame.
    /// </summary>
    public bool IsFinished { get; private set; } = true;

    /// <param name="onCollisionCallback">At the far end.</param>
    /// <param name="onAnimationCallback">After each step.</param>
    public void Init(
        LogicInGame logic, Vector3 targetGoPosition, Vector3 targetBackPosition, float baseSpeed, float goSpeedRatio,
        float backSpeedRatio, Action? onCollisionCallback, Action? onAnimationCallback, Action? onBounceEnded)
    {
        IsFinished = false;
        _LogicInGame = logic;
        _initialPosition = logic.GetPosition().ToVector2();
        _targetGoPosition = targetGoPosition.ToVector2();
        _targetBackPosition = targetBackPosition.ToVector2();
        _baseSpeed = baseSpeed;
        _goSpeedRatio = goSpeedRatio;
        _backSpeedRatio = backSpeedRatio;
        _onCollision = onCollisionCallback;
        _onAnimation = onAnimationCallback;
        _onBounceEnded = onBounceEnded;
        _goingForth = true;
        _currDist = 0;
        _forthVector = (_targetGoPosition - _initialPosition).NormalizedOrZero();
        _forthDist = Vector2.Distance(_initialPosition, _targetGoPosition);
        _backDist = Vector2.Distance(_targetGoPosition, _targetBackPosition);
    }

    public void Update()
    {
        if (IsFinished || _LogicInGame.IsDead())
            return;
        // With base speed 4, ratio 0.5 and a delta of 0.1, this adds 0.2.
        _currDist += Time.Delta * _baseSpeed * (_goingForth ? _goSpeedRatio : _backSpeedRatio);
        if (_goingForth && _currDist > _forthDist)
        {
            // The overshoot is dropped: the return leg starts at zero from the exact target.
            _currDist = 0;
            _goingForth = false;
            Place(_targetGoPosition);
            _LogicInGame.OnBounceMiddle();
            _onCollision?.Invoke();
        }
        else if (!_goingForth && _currDist > _backDist)
        {
            // Set before the callback, so that a callback which calls Init leaves the new bounce
            // running.
            IsFinished = true;
            Place(_targetBackPosition);
            _onBounceEnded?.Invoke();
            return;
        }
        else
        {
            // The way back reuses the outward direction, reversed; the back target gives only its
            // length and the final position.
            Place(_goingForth ? _initialPosition + _forthVector * _currDist : _targetGoPosition - _forthVector * _currDist);
        }
        _onAnimation?.Invoke();
    }

    public void Reset() => IsFinished = true;

    /// <summary>
    /// Ends the bounce where the object stands and invokes the callbacks even if it had already
    /// finished, whereas Reset invokes none.
    /// </summary>
    public void ForceFinish()
    {
        IsFinished = true;
        _onBounceEnded?.Invoke();
        _onAnimation?.Invoke();
    }

    private void Place(Vector2 aPosition) => _LogicInGame.MoveToPosition(aPosition, true, true);
}
