using NightShift.Engine;
using static NightShift.Game.LogicScreenFade;

namespace NightShift.Game.Tests;

public sealed class ScreenFadeTests : IDisposable
{
    private readonly TestGame mGame = new();
    private readonly List<string> mCalls = [];

    public ScreenFadeTests()
    {
        mGame.AddLevel("Night", "<tilemap>\n###\n#.#\n###\n</tilemap>");
        TestGame.Play("Night");
    }

    public void Dispose() => mGame.Dispose();

    private static LogicScreenFade Fade => TestGame.Manager.GetScreenFade();

    private void Start(EFadeMode mode, float duration, Action? onBlack = null, Action? onGame = null) => TestGame.Manager.StartScreenFade(
        mode, duration, () => Note("black", onBlack), () => Note("game", onGame), Color.Black, "");

    private void Note(string what, Action? then)
    {
        mCalls.Add(what);
        then?.Invoke();
    }

    [Fact]
    public void There_and_back_again_tells_both_ends_once()
    {
        Start(EFadeMode.FADE_TO_BLACK_AND_FADE_TO_GAME, 0.5f);
        TestGame.RunSeconds(0.6f);
        Assert.Equal(["black"], mCalls);
        Assert.True(Fade.IsActive());
        TestGame.RunSeconds(2);
        Assert.Equal(["black", "game"], mCalls);
        Assert.False(Fade.IsActive());
    }

    [Fact]
    public void Whoever_is_told_may_start_the_next_fade()
    {
        Start(EFadeMode.FADE_TO_BLACK, 0.2f, onBlack: () =>
            Start(EFadeMode.FADE_TO_BLACK, 0.2f, onBlack: () =>
                Start(EFadeMode.FADE_TO_GAME, 0.2f, onGame: () =>
                    Start(EFadeMode.FADE_TO_BLACK, 0.2f))));
        TestGame.RunSeconds(2);
        Assert.Equal(["black", "black", "game", "black"], mCalls);
        Assert.Equal(new StatePair(LogicHudScreenFadeInOutState.Finished), Fade.GetCurrentState());
    }

    [Fact]
    public void A_skipped_fade_tells_its_end_and_shows_the_game()
    {
        Start(EFadeMode.FADE_TO_BLACK, 5);
        TestGame.RunSeconds(0.1f);
        Fade.ForceSkip();
        Assert.Equal(["black"], mCalls);
        Assert.False(Fade.IsActive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_script_that_takes_the_fade_after_a_reset_ends_the_reset(bool hides)
    {
        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        TestGame.RunUntil(() => TestGame.Manager.IsDoingFadeToGame());
        if (hides)
            TestGame.Manager.HideBlackFade();
        else
            Start(EFadeMode.FADE_TO_BLACK, 0.2f);
        Assert.True(TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        TestGame.RunSeconds(1);
        Assert.Equal(hides ? [] : ["black"], mCalls);
        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        Assert.True(TestGame.Manager.IsResetingLevel());
    }

    [Fact]
    public void A_script_cannot_stop_a_reset_on_its_way_into_the_dark()
    {
        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        TestGame.RunUntil(() => TestGame.Manager.IsDoingResetFadeOut());
        Start(EFadeMode.FADE_TO_GAME, 0.1f);
        TestGame.Manager.HideBlackFade();
        TestGame.RunUntil(() => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        Assert.Empty(mCalls);
    }
}
