using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A camera, the managers and the HUD, without a level. One unit of the world is a pixel of the 1920 x 1080 view.</summary>
internal sealed class HudFixture : IDisposable
{
    internal HudFixture()
    {
        GameSetup.Forget();
        Screen.SetResolution(1920, 1080, false);
        var root = new SceneObject("Managers");
        root.AddComponent<GameManager>();
        root.AddComponent<LogicManager>().Initialize();
        root.AddComponent<AudioManager>().Initialize();
        root.AddComponent<GraphicsManager>();
        root.AddComponent<PhysicsManager>();
        var camera = root.AddComponent<CameraManager>();
        camera.mCamera = root.AddComponent<Camera>();
        camera.adaptedViewPortSize = new Vector2(1920, 1080);
        GameManager.GetInstance().mGameObjectModule = new GameObjectModule();
        GameManager.GetInstance().mGameStateModule = GameStateModule.GetInstance();
        Hud.Initialize();
    }

    internal static HudManager Hud => HudManager.GetInstance();

    /// <summary>An element in the middle of the screen, active.</summary>
    internal static T Add<T>(string name, float width, float height, int priority, Action<T>? change = null) where T : HudElement, new()
    {
        var holder = new SceneObject(name);
        holder.Transform.LocalScale = new Vector3(width / 1920, height / 1080, 1);
        var element = holder.AddComponent<T>();
        element.alignment = HudAlignment.Center;
        element.clickPriority = priority;
        change?.Invoke(element);
        element.Initialize();
        Hud.AddHudElement(element);
        Hud.ActivateHudElement(element);
        return element;
    }

    internal static bool Touch(ETouchId finger, EClickPhase phase, float x, float y) => Hud.DoClick(new Vector2(x, y), finger, phase);

    public void Dispose() => GameSetup.Forget();
}
