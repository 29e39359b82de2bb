using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Play.Tests;

/// <summary>From the first start to the third level, by mouse, as somebody who learns it the hard way.</summary>
public sealed class RoadTests : IDisposable
{
    private const string Title = "Road";

    private readonly string mOldFolder = App.DataFolder;
    private readonly GameWindow mWindow;
    private readonly Rehearsal mPlay;
    private readonly Mouse mMouse;

    public RoadTests()
    {
        App.DataFolder = Directory.CreateTempSubdirectory("night-shift-road-").FullName;
        GameSetup.Forget();
        mWindow = new GameWindow(Title);
        mPlay = new Rehearsal(mWindow);
        mMouse = new Mouse(Title, mWindow.RunOnce);
    }

    public void Dispose()
    {
        mWindow.Dispose();
        GameSetup.Forget();
        Directory.Delete(App.DataFolder, recursive: true);
        App.DataFolder = mOldFolder;
    }

    private static GameManager Manager => GameManager.GetInstance();

    private static LogicVavove Intern => Manager.mVavove!;

    [Fact]
    public void From_the_logo_to_the_queue_for_the_coffee()
    {
        mPlay.Load("Init");
        Click("ButtonLanguageEnglish");
        Click("ButtonContinue");

        WaitForLevel("NivellAigua7Simple");
        SkipTheTalk();
        Walk(8, 9);
        Walk(12, 9);
        Walk(16, 9);
        Click(21, 11);

        WaitForLevel("NivellNegre3");
        SkipTheTalk();
        Click(10, 4);
        WaitForDeath();
        Assert.Equal(new TilePos(2, 4), Intern.GetCurrentTile()!.GetPos());
        Walk(7, 7);
        Walk(14, 4);

        Click("HudPause");
        Click("HudPauseButtonContinue");
        var camera = CameraManager.GetInstance();
        var near = camera.mZoom;
        mMouse.TurnWheel(towardsPlayer: true);
        mPlay.WaitUntil(() => camera.mZoom > near * 1.1f && camera.CameraHasFinishedTransition(), "the whole level");
        mPlay.WaitUntil(static () => !MousePinch.IsUnderWay, "the wheel at rest");
        mMouse.TurnWheel(towardsPlayer: false);
        mPlay.WaitUntil(() => camera.mZoom < near * 1.01f && camera.CameraHasFinishedTransition(), "the intern from near");
        mPlay.WaitUntil(static () => !MousePinch.IsUnderWay, "the wheel at rest");
        mMouse.Drag(new Vector2(900, 200), new Vector2(600, 200));
        Click(26, 5);
        WaitForDeath();
        Assert.Equal(new TilePos(14, 4), Intern.GetCurrentTile()!.GetPos());
        Walk(20, 3);
        Walk(23, 7);
        Click(26, 5);

        WaitForLevel("NivellCafe");
        // The program is killed and started again.
        GameSetup.Forget();
        mPlay.Load("Init");
        Click("ButtonContinue");
        WaitForLevel("NivellCafe");
        SkipTheTalk();
        Walk(4, 4);
    }

    private void SkipTheTalk()
    {
        while (!Manager.mCanControlMainPlayer)
            Click("HudSkipCutscene");
        mPlay.Play(1);
    }

    private void WaitForLevel(string name) =>
        mPlay.WaitUntil(() => Scenes.ActiveName == name && ManagerController.LevelIsLoaded && Manager.IsNotResetingOrLoadingNextLevel(), name);

    private void WaitForDeath()
    {
        mPlay.WaitUntil(() => Intern.IsDead(), "the spikes");
        mPlay.WaitUntil(() => !Intern.IsDead() && Manager.IsNotResetingOrLoadingNextLevel(), "another try");
    }

    private void Walk(int column, int row)
    {
        Click(column, row);
        mPlay.WaitUntil(() => Intern.GetCurrentTile()!.GetPos() == new TilePos(column, row) && Intern.HasFinishedPathfind(), $"the intern on {column},{row}");
    }

    // The camera follows at its own pace.
    private void WaitForCamera()
    {
        for (var (rest, last) = (0, Vector3.Zero); rest < 10; last = Camera.Main!.Transform.Position)
        {
            mWindow.RunOnce();
            rest = Camera.Main!.Transform.Position == last ? rest + 1 : 0;
        }
    }

    private void Click(int column, int row)
    {
        WaitForCamera();
        var tile = TilemapModule.GetInstance().GetTile(new TilePos(column, row))!;
        var pixel = Camera.Main!.WorldToScreen(tile.GetTileCenterWorldPosition().ToVector3());
        Assert.InRange(pixel.X, 0, Screen.Width);
        Assert.InRange(pixel.Y, 0, Screen.Height);
        mMouse.Click(pixel);
    }

    private void Click(string button)
    {
        mPlay.WaitUntil(() => World.Find(button) != null && Manager.IsNotResetingOrLoadingNextLevel(), button);
        mPlay.Play(0.3f);
        if (World.Find(button)?.GetComponent<Renderer>() is { } shown)
            mMouse.Click(Camera.Main!.WorldToScreen(shown.Bounds.Center));
    }
}
