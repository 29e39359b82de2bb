namespace NightShift.Game;

/// <summary>
/// Runs the scripts of a level, which tell its story and teach the player. Commands that act on "this script" mean
/// <see cref="mCurrentCutsceneExecuting"/>. Each of its files is one topic.
/// </summary>
public partial class LuaModule
{
    private static LuaModule? mInstance;

    private GameManager mGameManager = null!;
    private HudManager mHudManager = null!;
    private AudioManager mAudioManager = null!;
    private CameraManager mCameraManager = null!;

    public readonly FunctionCaller mFunctionCaller = new();

    public static LuaModule GetInstance() => mInstance ??= new LuaModule();

    /// <summary>Once a run, when all managers are there.</summary>
    public void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        mAudioManager = AudioManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        mFunctionCaller.Initialize();
        mDialogMode = DialogMode.Dialog;
        SaveCountdown();
    }

    private T? Find<T>(string element) where T : HudElement => mHudManager.GetHudElement<T>(element);

    private T? FindActive<T>(string element) where T : HudElement => mHudManager.IsHudElementActive(element) ? Find<T>(element) : null;
}
