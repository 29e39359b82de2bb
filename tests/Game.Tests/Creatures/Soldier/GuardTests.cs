namespace NightShift.Game.Tests;

public sealed class GuardTests
{
    [Fact]
    public void The_intern_hides_from_him_behind_a_corner_and_relaxes_when_he_is_gone()
    {
        using var room = RoomStage.Build("#######\n#.....#\n#.#####\n#######", Intern("1,1") + Post("4,2", "Down"));
        room.Do("until he shows Hide within 1");
        room.Get<LogicSoldier>("Guard").KillMe();
        room.Do("until he shows Idle within 1");
    }

    private static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    private static string Post(string tile, string facing) =>
        $"<object template='Characters/Creatures/Soldier' name='Guard' tile='{tile}'><LogicSoldier mIsDefaultGuardMode='true' InitialOrientation='{facing}'/></object>";
}
