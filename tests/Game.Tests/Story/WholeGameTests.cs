using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>From a new profile, by the proofs alone.</summary>
public sealed class WholeGameTests : IDisposable
{
    private const int LevelsOfANight = 18;

    private readonly Career mCareer = new();
    private readonly IReadOnlyList<string> mLevels = Campaign.Levels;

    public void Dispose() => mCareer.Dispose();

    [Fact]
    public void The_first_night_ends_with_eighteen_levels_done_and_starred()
    {
        var night = mLevels.Take(LevelsOfANight).ToList();
        mCareer.Do("wait 1; press ButtonContinue");
        night.ForEach(level => mCareer.Play(level, "A"));
        mCareer.GoToTheMenu();

        mCareer.OpenNightOf(night[0]);
        Assert.All(night.Select(Career.ButtonOf), static button =>
        {
            Assert.Equal("DoneNormal", MenuStage.LookOf(button));
            Assert.Equal("GlobalUnlocked", Review.Stars(button)[0]);
        });
    }

    [Fact]
    public void The_story_then_every_achievement_then_the_secret_ending()
    {
        PlayTheStory();
        Assert.Equal(100, Career.Save.GetPercentageWithoutExtras());
        Assert.True(Career.Save.GameEventHappened("NormalEnd"));

        EarnEverything();
        Assert.Equal(100, Career.Save.GetPercentage());
        Assert.False(Career.Save.GameEventHappened("RealEnd"));

        mCareer.Do("wait 1; press ButtonContinue");
        mCareer.Play(mLevels[^1], "win");
        mCareer.Do($"until the screen reads \"works council\" within {Stage.LongestScene}");
        mCareer.GoToTheMenu();
        mCareer.StartTheProgram();
        Assert.Equal(101, Career.Save.GetPercentage());
    }

    // He goes home after each night.
    private void PlayTheStory()
    {
        foreach (var night in mLevels.Chunk(LevelsOfANight))
        {
            mCareer.Do("wait 1; press ButtonContinue");
            foreach (var level in night)
                mCareer.Play(level, "win");
            mCareer.GoToTheMenu();
            mCareer.StartTheProgram();
        }
    }

    // Backwards: were the last level's achievement the last of all, its ending would already be the secret one.
    private void EarnEverything()
    {
        var earned = 0;
        foreach (var level in mLevels.Reverse())
        {
            foreach (var id in Review.Module.GetLevelLogrosIDs(level))
            {
                mCareer.Choose(level);
                mCareer.Play(level, id);
                mCareer.GoToTheMenu();
                if (++earned % 10 == 0)
                    mCareer.StartTheProgram();
            }
        }
        Assert.Equal(60, earned);
    }
}
