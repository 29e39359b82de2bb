using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Walking with the left stick of a gamepad.</summary>
public sealed class StickTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Build("""
        #############
        #####.#######
        #...........#
        #...........#
        #...........#
        #...........#
        #############
        """, """<object template="Characters/Vavove" name="Vavove" tile="2,2"/>""");

    public void Dispose()
    {
        Stick = default;
        mRoom.Dispose();
    }

    private static Vector2 Stick
    {
        set => (Input.Gamepads[0].IsConnected, Input.Gamepads[0].LeftStick) = (true, value);
    }

    // Two of each way, and one at a slant.
    [Theory]
    [InlineData(1, 0, "4,2")]
    [InlineData(0, 1, "2,4")]
    [InlineData(0.8f, 0.7f, "4,2")]
    [InlineData(0.6f, 0.5f, "4,2")]
    public void Each_flick_is_a_step(float x, float y, string to)
    {
        mRoom.Do("walk 2,2");
        for (var flick = 0; flick < 2; flick++)
        {
            Stick = new Vector2(x, y);
            mRoom.Wait(0.08f);
            Stick = default;
            mRoom.Wait(0.08f);
        }
        mRoom.Do($"wait 1.5; expect he is at {to}");
    }

    // His thumb rolls it over the rim, a little too late.
    [Theory]
    [InlineData(0.04f)]
    [InlineData(0.1f)]
    public void Rolled_on_to_another_side_it_finds_the_door_beside_his_way(float seconds)
    {
        for (var moment = 0.7f; moment < 1.3f; moment += 0.05f)
        {
            mRoom.Do("walk 2,4");
            Stick = Vector2.UnitX;
            mRoom.Wait(moment);
            for (var part = 0f; part < 1; part += Time.Delta / seconds)
            {
                Stick = new Vector2(MathF.Cos(part * MathF.PI / 2), MathF.Sin(part * MathF.PI / 2));
                mRoom.Frames.Step();
            }
            Stick = Vector2.UnitY;
            mRoom.Wait(0.08f);
            Stick = default;
            mRoom.Do("wait 1; expect he is at 5,5");
        }
    }

    [Theory]
    [InlineData(0.8f, 0.6f)]
    [InlineData(0.6f, 0.8f)]
    public void Held_at_a_slant_it_leads_along_the_wall_and_into_the_door(float x, float y)
    {
        mRoom.Do("walk 2,4");
        Stick = new Vector2(x, y);
        mRoom.Do("until he is at 5,5 within 2");
    }

    [Fact]
    public void While_it_trembles_it_is_not_pushed_again_and_again()
    {
        mRoom.Do("walk 1,2");
        for (var frame = 0; frame < 60; frame++)
        {
            Stick = new Vector2(frame % 4 < 2 ? 0.68f : 0.64f, 0);
            mRoom.Frames.Step();
        }
        Stick = default;
        var last = mRoom.Intern.GetCurrentTile()!.mPosX;
        mRoom.Wait(1);
        Assert.InRange(mRoom.Intern.GetCurrentTile()!.mPosX, last, last + 1);
    }

    [Fact]
    public void Thrown_to_the_other_side_within_a_frame_it_turns_him_round_at_once()
    {
        for (var moment = 0.1f; moment < 1; moment += 0.1f)
        {
            mRoom.Do("walk 2,2");
            Stick = Vector2.UnitX;
            mRoom.Wait(moment);
            Stick = -Vector2.UnitX;
            mRoom.Frames.Step(2);
            var turned = mRoom.Intern.GetPosition().X;
            mRoom.Frames.Step(2);
            Assert.True(mRoom.Intern.GetPosition().X < turned, $"{moment}");
            Stick = default;
            mRoom.Wait(0.6f);
        }
    }
}
