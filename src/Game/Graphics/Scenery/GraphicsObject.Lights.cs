using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Fading with the camera or on a script's word, and the shimmer of light under water.
public partial class GraphicsObject
{
    private const float ShowTime = 1;

    private LightController? mLightController;
    private LightController? mLightController2;

    /// <summary>Held while the camera zooms.</summary>
    private float mPercWhenZoomTransitionStarted;
    private float mDisplacementWater;
    private float mPercWater;
    private bool mPercWaterGoingUp = true;
    private float mWaterCounter;

    public void Show() => Fade(LightState.FadeIn);

    public void Hide() => Fade(LightState.FadeOut);

    public void ForceShow() => Fade(LightState.Idle);

    public void ForceHide() => Fade(LightState.Off);

    /// <summary>0 near the camera, 1 and more far from it.</summary>
    public float GetDistanceLightFactor()
    {
        var c = ConfigureGraphics;
        var camera = mCameraManager.GetCamera().Transform.Position;
        var x = GetAxisFactor(mBasePosition.X - camera.X, c.distanceFactorX, c.distanceFactorTransitionX);
        var y = GetAxisFactor(mBasePosition.Y - camera.Y, c.distanceFactorY, c.distanceFactorTransitionY);
        return (c.distanceFactorX > 0, c.distanceFactorY > 0) switch
        {
            (true, true) => MathF.Sqrt(x * x + y * y),
            (true, false) => x,
            (false, true) => y,
            _ => 1,
        };
    }

    private static float GetAxisFactor(float way, float full, float transition)
    {
        way = MathF.Abs(way);
        return way >= full ? 1 : Math.Clamp((way - (full - transition)) / transition, 0, 1);
    }

    private void CreateLightControllers()
    {
        mLightController = CreateLightController(myRenderer!);
        if (!ConfigureGraphics.UseUnderwaterEffect)
            return;
        mLightController2 = CreateLightController(mGraphicsChildObjectExtra[0].GetComponent<Renderer>()!);
        mLightController.ForceAlwaysInstance();
        mLightController2.ForceAlwaysInstance();
    }

    private static LightController CreateLightController(Renderer renderer)
    {
        var controller = new LightController(renderer, GraphicsShaderMode.LightControllerCold);
        controller.SetLightState(LightState.BasicColorWithAlpha, Color.White);
        return controller;
    }

    private void Fade(LightState state)
    {
        if (!ConfigureGraphics.UseCutsceneLightController || mLightController is null)
        {
            Log.Error(" ERROR! Not set as UseCutsceneLightController ");
            return;
        }
        mLightController.mFadeInTime = mLightController.mFadeOutTime = ShowTime;
        mLightController.SetLightState(state, Color.White);
    }

    private void ResetLights()
    {
        mPercWhenZoomTransitionStarted = 1;
        mDisplacementWater = Dice.Value;
        mPercWater = Dice.Value;
        mPercWaterGoingUp = Dice.Value > 0.5f;
    }

    private void UpdateLights()
    {
        if (mLightController is null)
            return;
        if (ConfigureGraphics.UseCameraLightController)
            FadeWithCamera(mLightController);
        if (ConfigureGraphics.UseCutsceneLightController)
            mLightController.UpdateLight();
        if (ConfigureGraphics.UseUnderwaterEffect)
            Shimmer(mLightController, mLightController2!);
    }

    private void FadeWithCamera(LightController light)
    {
        var zoom = mCameraManager.GetZoomPercFromDefaultHalf();
        var isNear = ConfigureGraphics.showWhenNear;
        var held = mPercWhenZoomTransitionStarted;
        if (!mCameraManager.IsDoingZoomTransition())
        {
            var distance = GetDistanceLightFactor();
            held = Math.Clamp(isNear ? 1 - distance : distance, 0, 1);
        }
        var alpha = isNear ? MathF.Max(held, zoom) : MathF.Min(held, 1 - zoom);
        if (!mCameraManager.IsDoingZoomTransition())
            mPercWhenZoomTransitionStarted = alpha;
        if (light.GetCurrentBasicColor().A != alpha)
            light.SetLightState(LightState.BasicColorWithAlpha, Color.White.WithAlpha(alpha));
    }

    // Two layers take turns; the one that can't be seen jumps to another place.
    private void Shimmer(LightController first, LightController second)
    {
        mPercWater += Time.Delta * (0.7f + 0.3f * Dice.Value) * 5 * (mPercWaterGoingUp ? 1 : -1);
        if (mPercWater is < 0 or > 1)
        {
            mPercWaterGoingUp = mPercWater < 0;
            mPercWater = Math.Clamp(mPercWater, 0, 1);
        }
        var firstAlpha = MathF.Min(MathF.Abs(MathF.Sin(mWaterCounter)) + 0.1f, 1);
        var secondAlpha = MathF.Abs(MathF.Cos(mWaterCounter));
        first.SetLightState(LightState.BasicColorWithAlpha, Color.White.WithAlpha(firstAlpha));
        second.SetLightState(LightState.BasicColorWithAlpha, Color.White.WithAlpha(secondAlpha));
        var reach = ConfigureGraphics.UnderwaterMovementFactor;
        if (firstAlpha < 0.25f)
            MoveAside(mGraphicsChildObject, reach * 30 * (1 - mPercWater));
        if (secondAlpha < 0.15f)
            MoveAside(mGraphicsChildObjectExtra[0], reach * 60 * mPercWater);
        var wave = new Vector4(mDisplacementWater, ConfigureGraphics.UnderwaterWaveFactor * 0.025f, 1, 1);
        first.SetVectorToInstance("_Displacement", wave);
        second.SetVectorToInstance("_Displacement", wave);
        mDisplacementWater += Time.Delta * 0.018f;
        if (mDisplacementWater > 1)
            mDisplacementWater -= 1;
        mWaterCounter += Time.Delta * (0.7f + 0.6f * Dice.Value);
    }

    private static void MoveAside(SceneObject layer, float x) =>
        layer.Transform.LocalPosition = layer.Transform.LocalPosition with { X = x };
}
