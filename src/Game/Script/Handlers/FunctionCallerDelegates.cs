namespace NightShift.Game;

/// <summary>
/// Carries out the commands of the scripts: each by the method of its name, with the parameters that the command table
/// gives it. A command for somebody takes the addressed object first, and names its kinds with <see cref="ForAttribute"/>.
/// </summary>
public static partial class FunctionCallerDelegates
{
    private static LuaModule mLuaModule = null!;
    private static GameManager mGameManager = null!;
    private static AudioManager mAudioManager = null!;
    private static GraphicsManager mGraphicsManager = null!;
    private static CameraManager mCameraManager = null!;
    private static HudManager mHudManager = null!;
    private static TextModule mTextModule = null!;
    private static FunctionCaller mFunctionCaller = null!;

    public static void Initialize(FunctionCaller aFunctionCaller)
    {
        mLuaModule = LuaModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mAudioManager = AudioManager.GetInstance();
        mGraphicsManager = GraphicsManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        mTextModule = TextModule.GetInstance();
        mFunctionCaller = aFunctionCaller;
        mPlayVoiceAtVideoTimeAccumulated = 0;
    }

    /// <summary>The kinds that take the commands about power and signals. A sea gate can only be forced.</summary>
    public static bool IsConnectable(InGameType aType) => aType
        is InGameType.Door or InGameType.SystemDoor or InGameType.EnergyDoor or InGameType.Terminal
        or InGameType.GasFountain or InGameType.Shower or InGameType.FlameThrower or InGameType.Pulsar or InGameType.Infrared
        or InGameType.Magnet or InGameType.DetectorSwitch or InGameType.DetectorSensor or InGameType.PressButton
        or InGameType.RotationSwitch or InGameType.Switch or InGameType.Temporizer or InGameType.Wheel;

    public static bool IsDoor(InGameType aType) => aType is InGameType.Door or InGameType.SystemDoor;
}
