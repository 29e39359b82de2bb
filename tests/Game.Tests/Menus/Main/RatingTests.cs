namespace NightShift.Game.Tests;

public class RatingTests
{
    [Theory]
    [InlineData("", GameState.MainMenu)]
    [InlineData("https://example.org/", GameState.Confirmation)]
    public void A_player_who_has_come_far_is_asked_only_if_there_is_an_address(string address, GameState screen)
    {
        using var stage = new MenuStage();
        MenuStage.Game.StoreAddressDLC = address;
        MenuStage.Save.OnLevelStartLoad("NivellRun1", 8, 1);
        stage.Open("Menu");
        stage.Play.Play(3);
        Assert.Equal(screen, MenuStage.Game.GetCurrentGameState());
    }
}
