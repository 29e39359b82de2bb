using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Presses every button he sees from left to right, then heads for the exit. A level that he wins is no puzzle.</summary>
public sealed class LazyPlayer(Stage stage)
{
    private const float BetweenButtons = 0.5f;
    private const int TapsOnTheExit = 30;

    public bool Wins(string scene)
    {
        stage.Open(scene);
        // An opening scene takes the controls only in its first frames.
        stage.Play.Play(BetweenButtons);
        stage.AwaitControl();
        foreach (var button in ButtonsInThePicture())
        {
            Try(() => stage.Hand.Tap(button));
            stage.Play.Play(BetweenButtons);
        }
        for (var taps = 0; taps < TapsOnTheExit && !WalkingWords.HasLeft(stage); taps++)
        {
            stage.Await(() => WalkingWords.HasControl(stage) || WalkingWords.HasLeft(stage), Stage.LongestScene);
            if (World.FindAll<LogicLevelExit>().Find(static exit => exit.IsEnabled())?.GetCurrentTile() is { } tile)
                Try(() => stage.Hand.Tap(tile));
            stage.Await(() => WalkingWords.HasLeft(stage), 1);
        }
        return WalkingWords.HasLeft(stage);
    }

    private static List<HudElement> ButtonsInThePicture() =>
    [
        .. World.FindAll<LogicConnectable>()
            .Select(static device => device.GetHudElement())
            .OfType<HudElement>()
            .Where(static button => button.IsEnabled() && Eyes.Sees(Hand.AreaOf(button).center))
            .OrderBy(static button => Hand.AreaOf(button).center.X),
    ];

    private static void Try(Action deed)
    {
        try
        {
            deed();
        }
        catch (Refusal)
        {
            // He does not wonder why.
        }
    }
}
