using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class FootStepTests
{
    private const string Walker = """
        <object name="Walker"><LogicInGame DoesNotNeedPhysics="true"/>
          <object name="FxWalk"><AudioSource/><AudioComponentRandomFootStep mIgnoreObjectPosition="true" mNormalSteps="Sounds/Short" {0}/></object></object>
        """;

    private static AudioComponentRandomFootStep Steps => SoundStage.Find<AudioComponentRandomFootStep>("Walker");

    [Theory]
    [InlineData("", "walk", "0 0.5 1 1.5")]
    [InlineData("", "run", "0 0.3 0.6 0.9 1.2 1.5 1.8")]
    [InlineData("mInitialDelayNormal='0.2'", "walk", "0.2 0.7 1.2 1.7")]
    [InlineData("", "stop after this one", "0")]
    [InlineData("", "one more", "0 0.5")]
    [InlineData("mInitialDelayNormal='0.2'", "one more", "0.2")]
    public void Steps_fall_in_rhythm(string settings, string how, string expected)
    {
        using var stage = new SoundStage(string.Format(Walker, settings));
        var steps = Steps;
        switch (how)
        {
            case "run":
                steps.SetFast();
                steps.Play();
                break;
            case "one more":
                steps.PlayOneMoreAndStop();
                break;
            case "stop after this one":
                steps.Play();
                steps.DontPlayNextSoundAndStop();
                break;
            default:
                steps.Play();
                break;
        }
        var heard = new List<float>();
        var wasYoung = false;
        for (var frame = 0; frame < 117; frame++)
        {
            var source = steps.GetAudioSource()!;
            var isYoung = source.IsPlaying && source.Time < 0.018f;
            if (isYoung && !wasYoung)
                heard.Add(frame * TestGame.Frame);
            wasYoung = isYoung;
            TestGame.Run(1);
        }
        var times = expected.Split(' ').Select(float.Parse).ToArray();
        Assert.Equal(times.Length, heard.Count);
        for (var i = 0; i < times.Length; i++)
            Assert.Equal(times[i], heard[i], 2 * TestGame.Frame + 0.001f);
        Assert.Equal(how is "walk" or "run", steps.IsPlaying());
    }

    [Theory]
    [InlineData("walks", true)]
    [InlineData("stands in the middle of a walk", false)]
    [InlineData("is held by a scene", false)]
    public void They_are_heard_while_somebody_goes(string what, bool areHeard)
    {
        using var stage = new SoundStage(string.Format(Walker, "OnlyWhileMoving='true'"));
        var walker = World.Find("Walker")!.Transform;
        Steps.Play();
        if (what.StartsWith("is held"))
            TestGame.Manager.PauseWithoutMenu(false);
        var wasHeard = false;
        for (var frame = 0; frame < 120; frame++)
        {
            if (!what.StartsWith("stands"))
                walker.Position += Vector3.UnitX;
            TestGame.Run(1);
            // The first step has died away by then.
            wasHeard |= frame > 60 && Steps.GetAudioSource()!.IsPlaying;
        }
        Assert.Equal(areHeard, wasHeard);
    }

    [Fact]
    public void They_ring_on_the_metal_of_the_boiler_room()
    {
        using var room = RoomStage.Play("NivellBoiler");
        room.Do("tap 9,6; until FxStepMetal sounds");
    }
}
