using System.Numerics;

namespace NightShift.Game.Tests;

/// <summary>Walks to and fro, dies, and remembers what it was told: everything that a reset has to undo.</summary>
public class Actor : LogicInGame
{
    /// <summary>Off, all of them stand still and age no more.</summary>
    public static bool IsPlaying = true;

    public int Frames;
    public int Resets;
    public readonly List<string> Heard = [];

    /// <summary>Frames until it dies; 0 lets it live.</summary>
    public int Life;

    public int Priority = 5;

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (!IsPlaying)
            return;
        Frames++;
        MoveToPosition(GetInitialPosition() + new Vector2(10 * Frames % 100, 0), true, true);
        if (Frames == Life)
            KillMe();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Frames = 0;
        Resets++;
    }

    public override int GetDoorChangesPriority() => Priority;

    public override void OnDoorChange(Tile t, bool aIsOpen, InGameType aType, bool aIsForced) => Heard.Add($"{t.mPosX}{(aIsOpen ? "open" : "shut")}");
}
