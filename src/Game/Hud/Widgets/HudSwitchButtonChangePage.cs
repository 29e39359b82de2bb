namespace NightShift.Game;

/// <summary>The shoulder button that turns the pages of a menu; shown only to those who play with a controller.</summary>
public class HudSwitchButtonChangePage : HudSprite
{
    public bool IsLeft;

    private string mGlyphL1 = "";
    private string mGlyphR1 = "";

    public void UpdateGlyphs()
    {
        mGlyphL1 = InputManager.GetInstance().GetGlyph("ButtonL");
        mGlyphR1 = InputManager.GetInstance().GetGlyph("ButtonR");
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        UpdateGlyphs();
        LateUpdateComponent();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        UpdateGlyphs();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (!mGameManager.IsUsingGamepad())
        {
            mSprite.Disable();
            return;
        }
        if (!mSprite.IsEnabled())
            mSprite.Enable();
        mSprite.SetAnimation(IsLeft ? mGlyphL1 : mGlyphR1);
    }
}
