/*
 * Keeps a box in Idle until Destroy asks for Broken, which plays the breaking animation and sound;
 * when the animation is done, UpdateState moves on to Deactivated.
 */
namespace NightShift.Game;

/// <summary>A box that stands in the way until a script breaks it.</summary>
public class LogicMGSBox : LogicInGame
{
    public sealed class LogicMGSBoxState : LogicState
    {
        public const int Broken = 2;
    }

    private GraphicsSprite mSprite = null!;
    private AudioComponent? mFxBreak;

    protected override string LogPrefix => "[ LOGIC MGS Box ]";

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>();
        mFxBreak = FindSound("FxBreak");
    }

    public void Destroy() => SetNewState(To(LogicMGSBoxState.Broken));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicMGSBoxState.Broken);
    }

    /// <summary>
    /// Only Broken ends by itself. The animation test counts in that state alone, so a finished
    /// Idle animation cannot remove the box.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicMGSBoxState.Broken && mSprite.IsAnimationDone() ? Deactivated : currentState;

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.SetAnimation("Idle"); break;
            // Nothing to show or play here, but the case is needed: without it the normal end of a
            // broken box would be reported as an unknown state.
            case LogicState.Deactivated: break;
            case LogicMGSBoxState.Broken: EnterBroken(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterBroken()
    {
        mSprite.SetAnimation("Broken");
        mFxBreak?.Play();
    }
}
