using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A row of the catalogue. The <see cref="DMAController"/> places it; it shows only within the frame of the list.</summary>
public class HudDMAListElement : HudTextButton
{
    protected readonly DMAController mDMAController = DMAController.GetInstance();

    private Renderer[] mRenderers = [];
    private bool mIsDefaultTouchable;

    public override void Initialize()
    {
        updateTextAtReset = false;
        mRenderers = [.. GetComponentsInChildren<Renderer>(includeInactive: true)];
        base.Initialize();
        mIsDefaultTouchable = isTouchable;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Show();
    }

    /// <summary>Takes another text, in the letters that suit the language and the window now.</summary>
    public void Write(string pack, string id, bool processTags)
    {
        (forceText, textPack, textID) = (false, pack, id);
        SetNewFont();
        SetInitialCharacterSize();
        UpdateText(processTags);
    }

    public override void SetInitialCharacterSize()
    {
        initialCharacterSize = ByDeviceSize(2.2f, 1.8f, 1.4f);
        UpdateCharacterSize();
    }

    protected float ByDeviceSize(float small, float medium, float large) => mGameManager.GetDeviceSize() switch
    {
        DeviceSize.Small => small,
        DeviceSize.Medium => medium,
        _ => large,
    };

    public virtual void Hide() => textMesh.Enabled = isTouchable = false;

    public virtual void Show() => (textMesh.Enabled, isTouchable) = (true, mIsDefaultTouchable);

    public virtual float GetHudHeight() => graphicDimensions.Y;

    public virtual float GetHudWidth() => graphicDimensions.X;

    public override void SetPosition()
    {
        base.SetPosition();
        foreach (var renderer in mRenderers)
            renderer.Cut = mDMAController.Frame;
    }

    public override bool DoClick(ETouchId touchId, EClickPhase phase, Vector2 position) =>
        mDMAController.IsInFrame(position) && base.DoClick(touchId, phase, position);

    public override bool CanBeFocusedNow() => base.CanBeFocusedNow() && positionOffset.Y is >= -550 and <= 80;

    public override bool IsDMAElement() => true;

    public override void UpdateOver() { }

    protected bool IsCatalogueOnTop => mGameManager.GetCurrentGameState() == GameState.PauseDMA;
}
