using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Whatever a face code asks for, the face has a picture of it.</summary>
public sealed class FaceTests
{
    private const string Marks = "!¡?¿:;=_%$&*/(){}^·].,<>+-0123456789";
    private const string Letters = "abcdefghijklmnopqrstuvwxyzñéABCDEFGHIJKLMNOPQRSTUVWXYZÑ";

    public static TheoryData<string> Speakers =>
    [
        "Vavove", "Fire", "Clon", "Ro", "ProfessorOstrak", "ProfessorOstrakMutante", "ZizeRidu", "Plato",
        "Interference", "DefaultInterface", "Soldier1", "Warlord1", "Warlord2", "Warlord3", "Warlord4",
    ];

    // The game logs an animation that a sprite lacks, and that fails the test.
    [Theory]
    [MemberData(nameof(Speakers))]
    public void Every_sign_of_a_face_code_is_drawn(string speaker)
    {
        using var room = RoomStage.Play("rooms/Faces");
        var face = Show(room, speaker, "Q");
        var dice = new Random(1);
        var codes = Marks.SelectMany(mark => Letters.Select(letter => $"{mark}{letter}{letter}{letter}"))
            .Concat(Enumerable.Range(0, 1500).Select(_ => string.Concat(Enumerable.Range(0, 12).Select(_ => Sign(dice)))));
        room.Frames.Step();
        foreach (var code in codes)
        {
            face.SetCurrentAnimation(code);
            for (var time = 0f; time < code.Count(char.IsLetter) * SpriteFaceTimeControl.BaseTime; time += Time.Delta)
                face.UpdateComponent();
        }
    }

    [Fact]
    public void A_move_of_the_camera_that_is_held_longer_than_it_takes_plays_once()
    {
        using var room = RoomStage.Play("rooms/Faces");
        var picture = Show(room, "ZizeRidu", "*QQQQQ").Owner.FindChild("base")!.GetComponent<AtlasSprite>()!;
        var frames = new List<int>();
        for (; picture.CurrentName == "zoom_in_complete"; room.Frames.Step())
            frames.Add(picture.Frame);
        Assert.Equal(frames.Order(), frames);
        Assert.Equal(15, frames[^1]);
    }

    [Fact]
    public void A_close_up_stretches_the_picture_by_its_height()
    {
        using var room = RoomStage.Play("rooms/Faces");
        var picture = Show(room, "ZizeRidu", "!aaaa").Owner.FindChild("base")!;
        room.Wait(0.5f);
        Assert.Equal(1.07f / 1.037f, picture.Transform.LocalScale.Y / picture.Transform.LocalScale.X, 0.001f);
    }

    [Fact]
    public void Speakers_who_share_a_face_have_it_before_they_speak()
    {
        using var room = RoomStage.Play("rooms/Faces");
        Assert.Equal(Speakers.Count, room.Manager.mSpriteFacesToUpdate.Count);
    }

    private static string Sign(Random dice) =>
        new string(dice.GetItems<char>(Marks, Math.Max(0, dice.Next(-1, 3)))) + Letters[dice.Next(Letters.Length)];

    private static HudSpriteFace Show(RoomStage room, string speaker, string code)
    {
        room.Do("until the face of Vavove is in the frame; wait 1");
        var scripts = LuaModule.GetInstance();
        scripts.SetPicture(speaker, code);
        return scripts.GetFaceOf(speaker)!;
    }
}
