namespace NightShift.Game;

/// <summary>
/// Carries out the commands of the scripts: each by the method of its name, with the parameters that the command table
/// gives it. A command for somebody takes the addressed object first.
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
}
