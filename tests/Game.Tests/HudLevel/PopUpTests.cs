using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PopUpTests
{
    private static RoomStage With(string component) => RoomStage.Build("#####\n#...#\n#...#\n#####", $"""
        <object template="Characters/Vavove" tile="2,1"/>
        <object name="PopUp">
          {component}
          <object name="Text"><TextMesh Anchor="UpperLeft"/></object>
          <object name="Photo"><MeshRenderer SharedMesh="quad 100 80" SharedMaterial="- Unlit/Transparent"/></object>
        </object>
        """);

    [Fact]
    public void A_timed_text_goes_three_seconds_after_it_was_last_set()
    {
        using var room = With("<HudFreeText/>");
        var text = room.Get<HudFreeText>("PopUp");
        HudManager.GetInstance().ActivateHudElement(text);
        text.SetTextWithTime("first");
        room.Wait(2);
        text.SetTextWithTime("second");
        room.Do("""expect the screen reads "second" for 2.8; wait 0.4; expect not the screen reads "second" """);
    }

    [Fact]
    public void A_reset_takes_all_of_them_away_and_they_come_again()
    {
        using var room = RoomStage.Play("rooms/PopUps");
        var panel = World.FindAll<HudExample>(includeInactive: true).Single().GetRenderer()!;
        for (var round = 0; round < 2; round++)
        {
            room.Do("""expect not the screen reads "one duck" for 0.5""");
            Assert.False(panel.Enabled && panel.Owner.ActiveInHierarchy);
            room.Do("""walk 10,3; walk 2,3; expect the screen reads "one duck" """);
            Assert.True(panel.Enabled && panel.Owner.ActiveInHierarchy);
            room.AssertResetRestoresAll();
        }
    }

    [Fact]
    public void A_photo_shows_with_its_text_beside_it_for_five_seconds()
    {
        using var room = With("<HudInformationPhotoExposer/>");
        var popUp = room.Get<HudInformationPhotoExposer>("PopUp");
        popUp.Enable();
        popUp.InitializeData(room.Get<MeshRenderer>("Photo").SharedMesh!, "found", 0);
        room.Do("""wait 0.1; expect the screen reads "found" for 4.7""");
        Assert.Equal(100, room.Get<TextMesh>("Text").Transform.LocalPosition.X, 0.1f);
        room.Do("""wait 0.4; expect not the screen reads "found" """);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    public void One_that_shows_follows_a_change_of_language(int column)
    {
        using var room = RoomStage.Play("rooms/PopUps");
        room.Do($"""walk {column},3; expect the screen reads "one duck" """);
        TextModule.GetInstance().SetSelectedLanguage(Language.Spanish);
        room.Do("""wait 0.1; expect the screen reads "un pato" """);
    }
}
