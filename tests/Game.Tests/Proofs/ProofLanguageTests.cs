using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>A way can do no more than a player, and says why it failed.</summary>
public sealed class ProofLanguageTests : IDisposable
{
    private const string Level = "rooms/Detour";

    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Theory]
    [InlineData("tap 28,9", "(2): tap 28,9: it is not in the picture")]
    [InlineData("tap 4,6", "the tap sends him to")]
    [InlineData("refused tap 5,8", "it was not refused")]
    [InlineData("press HudPause\nwait 1\ntap 5,8", "(4): tap 5,8: ")]
    [InlineData("hold HudPause\ntap 5,8", "the pointer still holds something")]
    [InlineData("until he is at 6,8 within 1", "waited 1 s in vain for it (Vavove is at 4,8 in state Idle")]
    [InlineData("until not Temptation is at 4,8 within 1", "Temptation is at 23,8 in state Idle, outside the picture")]
    [InlineData("until he is in state Idle", "a player cannot see that")]
    [InlineData("tap 8,8\nexpect he is at 4,8 for 2", "s only")]
    [InlineData("expect script Vavove:IsDead()", "it is not so")]
    [InlineData("look at 12,8\ntap 12,8\nwait 9", "he has died, and no line expects it")]
    [InlineData("look at 12,8\ntap 12,8\nwait 9\nwalk 5,8", "no line expects his death")]
    [InlineData("dance", "nobody knows the words 'dance'")]
    [InlineData("expect Nobody is dead", "no such thing is called 'Nobody'")]
    [InlineData("do nothing", "no way or part of that name")]
    public void It_fails_and_says_where_and_why(string lines, string why)
    {
        var failure = Assert.Throws<ProofFailure>(() => Play(lines));
        Assert.StartsWith($"scenes/{Level}.proof(", failure.Message);
        Assert.Contains(why, failure.Message);
    }

    [Fact]
    public void It_fails_if_he_dies_in_a_scene()
    {
        Resources.Supply("scripts/Detour-Ambush_LUA.txt", "ControlDisable()\nWaitTimeNow(1)\nVavove:KillMe()\nWaitTimeNow(9)");
        Resources.Supply($"scenes/{Level}.xml", Resources.ReadText($"scenes/{Level}.xml")!.Replace("</scene>", """
            <object template="Triggers/Script" tile="5,8">
              <LuaTrigger ignoreCutsceneLevelLimitation="true" LuaToExecuteAtEnter="scripts/Detour-Ambush_LUA.txt"/>
            </object></scene>
            """));
        var failure = Assert.Throws<ProofFailure>(() => Play("tap 5,8\nuntil he dies"));
        Assert.Contains("while a scene held the controls", failure.Message);
    }

    [Theory]
    [InlineData(Way.FromCompleted, true)]
    [InlineData("wait 0", false)]
    public void A_way_starts_from_a_new_profile_or_from_one_that_has_completed_the_level(string first, bool isCompleted)
    {
        Play($"{first}\nuntil he has control", "NivellNegre3");
        Assert.Equal(isCompleted, DataSaveManager.GetInstance().IsLevelCompleted(6, 2));
    }

    private static void Play(string lines, string scene = Level) =>
        new Performance(new Stage(new Rehearsal())).Open(new Proof(scene, $"way test\n{lines}").Ways[0]);
}
