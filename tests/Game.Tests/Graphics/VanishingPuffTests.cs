namespace NightShift.Game.Tests;

public sealed class VanishingPuffTests
{
    [Theory]
    [InlineData("Die")]
    [InlineData("DieGas")]
    public void A_corpse_that_goes_away_goes_in_a_cloud(string death)
    {
        using var room = RoomStage.Play("rooms/Detour");
        if (death == "Die")
            room.Intern.KillMe();
        else
            room.Intern.StartGasDead();
        room.Until(() => room.Shows(death), "the death");
        room.Until(() => !room.Shows(death) || room.Shows("Puff"), "its end");
        Assert.Equal((false, true), (room.Shows(death), room.Shows("Puff")));
        room.Wait(0.6f);
        Assert.False(room.Shows("Puff"));
    }

    [Fact]
    public void A_corpse_that_stays_gets_none()
    {
        using var room = RoomStage.Play("rooms/Detour");
        room.Intern.KillByShot();
        room.Until(() => room.Shows("Puff") || !room.Intern.IsDead(), "a new life");
        room.Frames.Step(2);
        Assert.False(room.Shows("Puff"));
    }
}
