using NightShift.Engine;

namespace NightShift.Game;

// Quality and resolution, as the options and the settings file name them.
public partial class GraphicsManager
{
    public EQuality StringToQuality(string aQuality)
    {
        switch (aQuality)
        {
            case "Max":
                return EQuality.Max;
            case "Medium":
                return EQuality.Medium;
            case "Min":
                return EQuality.Min;
            default:
                Log.Error($" ERROR QUALITY {aQuality} does not exist ");
                return EQuality.Max;
        }
    }

    public string QualityToString(EQuality aQuality)
    {
        if (Enum.IsDefined(aQuality))
            return aQuality.ToString();
        Log.Error($" ERROR QUALITY {(int)aQuality} does not exist ");
        return "";
    }

    /// <summary>Shows and hides what the quality asks for, without waiting for the next reset.</summary>
    public void QualityChanged()
    {
        SendMessageToAllComponents("CheckQuality", aIncludeComponentsToMantain: true);
        foreach (var mesh in GraphicsObject.sGraphicsObjectAll)
            mesh.CheckQuality();
    }

    /// <summary>Fills the screen or opens a window, as <see cref="Fullscreen"/> says.</summary>
    public void ApplyFullScreen() => SetResolution(mCurrentWidth, mCurrentHeigth, aNotifyUpdate: false);

    public void SetResolution(int aWidth, int aHeight, bool aNotifyUpdate)
    {
        if (aWidth == mCurrentWidth && aHeight == mCurrentHeigth && Screen.IsFullScreen == Fullscreen)
            return;
        mCurrentWidth = aWidth;
        mCurrentHeigth = aHeight;
        Screen.SetResolution(aWidth, aHeight, Fullscreen);
        if (aNotifyUpdate)
            UpdateResolution();
    }

    /// <summary>Players resize the window whenever they like.</summary>
    private void FollowWindow()
    {
        if (Screen.Width == mCurrentWidth && Screen.Height == mCurrentHeigth)
            return;
        mCurrentWidth = Screen.Width;
        mCurrentHeigth = Screen.Height;
        UpdateResolution();
    }

    public override void UpdateResolution()
    {
        CameraManager.GetInstance().UpdateViewPortSize(true);
        mGameManager.UpdateResolution();
        LogicManager.GetInstance().UpdateResolution();
        LuaModule.GetInstance().UpdateResolution();
    }

    public int GetResolutionWidth() => mCurrentWidth;

    public int GetResolutionHeight() => mCurrentHeigth;

    /// <summary>Counts from the next change of resolution on.</summary>
    public void SetFullScreen(bool aFullscreen) => Fullscreen = aFullscreen;

    public bool GetFullscreen() => Fullscreen;

    public void SetHasChangedResolution(bool aHasChanged) => mHasChangedResolution = aHasChanged;

    public bool HasChangedResolution() => mHasChangedResolution;
}
