namespace NightShift.Game.Tests;

public sealed class VanishingPuffTests : FirstLevels
{
    [Theory]
    [InlineData("Die")]
    [InlineData("DieGas")]
    public void A_corpse_that_goes_away_goes_in_a_cloud(string death)
    {
        Start("NivellNegre3");
        if (death == "Die")
            Intern.KillMe();
        else
            Intern.StartGasDead();
        Play.WaitUntil(() => Shows(death), "the death");
        Play.WaitUntil(() => !Shows(death) || Shows("Puff"), "its end");
        Assert.Equal((false, true), (Shows(death), Shows("Puff")));
        Play.Play(0.6f);
        Assert.False(Shows("Puff"));
    }

    [Fact]
    public void A_corpse_that_stays_gets_none()
    {
        Start("NivellNegre3");
        Intern.KillByShot();
        Play.WaitUntil(() => Shows("Puff") || !Intern.IsDead(), "a new life");
        Play.Step(2);
        Assert.False(Shows("Puff"));
    }
}
