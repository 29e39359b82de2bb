using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What guards say: for each of their four voices, a script for each occasion in the order of the numbers below.</summary>
public class SoldierCutscenes : Component
{
    public const int SeeIntern = 0;
    public const int InternEscape = 1;
    public const int InternKill = 2;
    public const int ShootAlien = 3;
    public const int Death = 4;

    public TextFile?[] Soldier1 = [];
    public TextFile?[] Soldier2 = [];
    public TextFile?[] Soldier3 = [];
    public TextFile?[] Soldier4 = [];
}
