using System.Numerics;

namespace NightShift.Game;

/// <summary>Holds the solid part of an object aside while a condition is met.</summary>
public struct PhysicLayerDisplacer(LogicInGame aLogicInGame, Vector2 aDisplacement)
{
    private readonly PhysicsComponent? _physicsComponent = aLogicInGame.mPhysicsComponent;
    private readonly Vector3 _displacement = new(aDisplacement, 0);
    private bool _state = false;

    public void Evaluate(bool conditionMet)
    {
        if (conditionMet == _state)
            return;
        _state = conditionMet;
        if (_physicsComponent is not null)
            _physicsComponent.Transform.Position += conditionMet ? _displacement : -_displacement;
    }

    /// <summary>Forgets the condition and moves nothing.</summary>
    public void Reset() => _state = false;
}
