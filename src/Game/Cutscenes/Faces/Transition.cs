namespace NightShift.Game;

/// <summary>The way of a face's layer from one look to another, a step with each sign. The default one is "idle" for ever.</summary>
public struct Transition(params TransitionStep[] aSteps)
{
    public static readonly TransitionStep DefaultStep = new("idle");

    private readonly TransitionStep[]? _steps = aSteps;
    private int _activeStep = -1;

    /// <summary>Its last step has had its sign: the layer is left alone.</summary>
    public bool IsStopped { get; private set; }

    public readonly bool IsDefault => _steps is null;

    public readonly bool IsBeforeFirstStep => _activeStep < 0;

    public readonly TransitionStep Current => IsDefault || IsBeforeFirstStep ? DefaultStep : _steps![_activeStep];

    /// <summary>Through these animations; one with a minus plays backwards.</summary>
    public static Transition Through(params string[] animations) => new(Array.ConvertAll(animations, TransitionStep.Parse));

    public TransitionStep Next()
    {
        if (_steps is null)
            return DefaultStep;
        if (_activeStep == _steps.Length - 1)
            IsStopped = true;
        else
            _activeStep++;
        return Current;
    }

    public override readonly string ToString() =>
        _steps is null ? "default" : "Transition:" + string.Concat(_steps.Select(static step => $" {step}\n"));
}
