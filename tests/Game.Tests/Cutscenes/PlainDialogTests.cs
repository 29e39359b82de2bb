using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PlainDialogTests
{
    [Fact]
    public void The_box_fills_and_turns_its_pages_on_demand_and_comes_back_as_it_was_hidden()
    {
        using var room = RoomStage.Play("rooms/PlainDialog");
        var box = room.Get<DialogController>("Box");
        Assert.Equal("", Shown());
        box.SetTimeBetweenCharacters(1);
        box.SetText("One{f}{/f}Two");
        Next();
        Assert.Equal("DialogScroll DialogTextContainer One", Shown());

        box.HideDialog();
        room.Wait(0.2f);
        Assert.Equal("", Shown());
        box.ShowDialog();
        room.Wait(0.2f);
        Assert.Equal("DialogScroll DialogTextContainer One", Shown());

        Next();
        Next();
        Assert.Equal("DialogContinue DialogTextContainer Two", Shown());

        void Next()
        {
            box.ForceNextText();
            room.Wait(0.2f);
        }

        string Shown() => string.Join(' ', room.Frames.Visible.Where(part => part.GetComponentInParent<DialogController>() != null)
            .Select(part => part is TextMesh text ? text.Text : part.Name).Order());
    }
}
