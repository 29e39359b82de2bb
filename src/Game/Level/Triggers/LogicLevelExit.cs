using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The way out of a level of the story: its achievements are shown and saved, then the next level of the table follows.</summary>
public class LogicLevelExit : LogicTrigger
{
    public class LogicLevelExitState : LogicState
    {
        public const int Closing = 2;
        public const int Leaving = 3;
    }

    /// <summary>The level's own last script, which may give an achievement or tell a scene.</summary>
    public TextFile? ClosingScript;

    /// <summary>Follows it, and loads the next level.</summary>
    public TextFile? LeavingScript;

    /// <summary>How much of a picture is neither glow nor rim.</summary>
    private const float Core = 0.65f;

    private List<AtlasSprite> mSignAndCabin = [];

    private static LuaModule Scripts => LuaModule.GetInstance();

    protected override void InitializeValidStates() =>
        AddStates(LogicState.Deactivated, LogicState.Idle, LogicLevelExitState.Closing, LogicLevelExitState.Leaving);

    public override void Initialize()
    {
        base.Initialize();
        mSignAndCabin = GetComponentsInChildren<AtlasSprite>(includeInactive: true).FindAll(static sprite => sprite.Animation is "Sign" or "Cabin");
    }

    /// <summary>Who taps there means the exit, though it stands on the next tile.</summary>
    public bool HasSignOrCabinAt(Vector2 place) => mSignAndCabin.Exists(sprite =>
    {
        var way = Vector2.Abs(place - sprite.Bounds.Center.ToVector2());
        var reach = sprite.Bounds.Size.ToVector2() * Core / 2;
        return way.X <= reach.X && way.Y <= reach.Y;
    });

    public void InitializeLua()
    {
        // Levels may share both.
        foreach (var script in new[] { ClosingScript, LeavingScript }.OfType<TextFile>())
            Scripts.ReadCode(script, ignoreCutsceneLevelLimitation: true);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle when CheckCollisions() && CanLeave() => To(LogicLevelExitState.Closing),
        LogicLevelExitState.Closing when ClosingScript is null || Scripts.HasFinishedCutscene(ClosingScript.Name) =>
            To(LogicLevelExitState.Leaving),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        switch (newState.mainState)
        {
            case LogicLevelExitState.Closing: EnterClosing(); break;
            case LogicLevelExitState.Leaving: Start(LeavingScript); break;
        }
    }

    private bool CanLeave() => mGameManager.IsNotResetingOrLoadingNextLevel() && !mGameManager.mIsLeavingLevel &&
        mGameManager.mVavove != null && !mGameManager.mVavove.IsDead();

    private void EnterClosing()
    {
        mGameManager.WinLevel();
        Scripts.EndTalksOfLevel();
        mGameManager.DoGameAction(EGameAction.ControlDisable);
        AudioManager.GetInstance().PlayFx("FxExit");
        Start(ClosingScript);
    }

    private void Start(TextFile? script)
    {
        if (script is not null)
            Scripts.StartExecutingLua(script.Name, this);
    }
}
