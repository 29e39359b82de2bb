using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Whoever speaks stands in front of the level, but never in front of the intern.</summary>
public sealed class InSightTests : IDisposable
{
    private const string Speaker = "HudCutsceneDialogsPicture";

    /// <summary>Seconds in which the view may still make room.</summary>
    private const float Patience = 1.5f;

    private readonly ShippedGame mGame = new();
    private readonly Stage mStage = Variation.AsWritten.NewStage();
    private readonly HashSet<string> mCovered = [];
    private float mTimeCovered;

    public InSightTests() => mStage.Play.Stepped += Watch;

    public static TheoryData<string> Levels => [.. Campaign.Levels];

    public void Dispose() => mGame.Dispose();

    [Theory]
    [MemberData(nameof(Levels))]
    public void An_opening_leaves_him_in_sight(string level)
    {
        mStage.Open(level);
        mStage.AwaitControl();
        Assert.Empty(mCovered);
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_hint_leaves_him_in_sight(string level)
    {
        mStage.Open(level, isCompleted: true);
        mStage.AwaitControl();
        Stage.Game.mIsGodModeActive = true;
        foreach (var hint in World.FindAll<LuaTrigger>().FindAll(static hint => hint.TotalDeathsAfterActivationToExecute > 0 && hint.IsEnabled()))
        {
            Stage.Intern.Transform.Position = hint.Transform.Position with { Z = Stage.Intern.Transform.Position.Z };
            Stage.Intern.ForceFollowCamera();
            mStage.Play.Play(1);
            LuaModule.GetInstance().StartExecutingLua(hint.LuaToExecuteAtEnter!.Name, hint);
            mStage.Until(static () => HudManager.GetInstance().IsHudElementActive(Speaker), "who speaks", 5);
            mStage.Play.Play(2 * Patience);
            mStage.Until(static () => !HudManager.GetInstance().IsHudElementActive(Speaker), "the end of the hint");
        }
        Assert.Empty(mCovered);
    }

    [Fact]
    public void A_view_that_leans_aside_sets_off_and_shakes_from_where_it_is()
    {
        var camera = CameraManager.GetInstance;
        mStage.Open("NivellBoiler");
        mStage.Until(() => Vector2.Distance(Shown, camera().GetCameraPosition().ToVector2()) > 50, "a view that leans");
        mStage.Play.Play(1);
        var before = Shown;
        camera().CameraQuake(5, 10);
        mStage.Play.Step();
        Assert.InRange(Vector2.Distance(before, Shown), 0.01f, 10);

        camera().CameraSetTransitionInGame(Stage.Intern.GetPosition(), camera().Furthest(), camera().Slow());
        mStage.Play.Step();
        Assert.InRange(Vector2.Distance(before, Shown), 0.01f, 20);
    }

    private static Vector2 Shown => HudManager.GetInstance().GetHudCenter();

    private void Watch()
    {
        mTimeCovered = IsCovered() ? mTimeCovered + Time.Delta : 0;
        if (mTimeCovered > Patience)
            mCovered.Add($"{LuaModule.GetInstance().mCurrentTextPackID}: {LuaModule.GetInstance().mCurrentTextID}");
    }

    // What he stands for is his middle: a foot may lie behind the frame.
    private static bool IsCovered()
    {
        if (!ManagerController.LevelIsLoaded || !HudManager.GetInstance().IsHudElementActive(Speaker)
            || !CameraManager.GetInstance().CameraHasFinishedTransition() || !Stage.Intern.IsEnabled())
            return false;
        var speaker = HudManager.GetInstance().GetHudElement(Speaker)!.GetComponentsInChildren<AtlasSprite>().First().Bounds;
        var him = Stage.Intern.mSprite.GetComponent<AtlasSprite>()!.Bounds.Center;
        return speaker.Contains(him with { Z = speaker.Center.Z });
    }
}
