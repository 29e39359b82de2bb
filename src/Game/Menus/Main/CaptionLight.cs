using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A picture that shows only together with a caption of the camera.</summary>
public sealed class CaptionLight : Component
{
    /// <summary>Id of the caption's text.</summary>
    public string TextId = "";

    private Renderer? mPicture;

    protected override void OnCreated() => mPicture = GetComponent<Renderer>();

    protected override void OnFrame()
    {
        if (mPicture != null)
            mPicture.Enabled = IsShown();
    }

    private bool IsShown()
    {
        foreach (var message in GameManager.mCameraMessage)
        {
            if (message.IsActive() && message.mTextId == TextId)
                return true;
        }
        return false;
    }
}
