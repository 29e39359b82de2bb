using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows a text at the top left of the screen for some seconds.</summary>
public class HudInformationExposer : LogicComponent
{
    private const float SecondsShown = 5;

    /// <summary>Moves the text off the edges of the screen, to make room for its box.</summary>
    public Vector2 Indent;

    protected TextMesh mText = null!;
    private float mOffsetY;
    private float mTimer;

    public override void Initialize()
    {
        base.Initialize();
        mText = Part<TextMesh>("Text");
    }

    /// <summary>The offset moves it down, to make room for others.</summary>
    public void InitializeData(string aText, float aOffsetY)
    {
        mText.Text = aText;
        mOffsetY = aOffsetY;
        mTimer = SecondsShown;
    }

    public float GetOffsetY() => mOffsetY;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (SubState == LogicState.Deactivated)
            return;
        var hud = HudManager.GetInstance();
        var half = hud.GetHudHalfSize();
        var corner = hud.GetHudCenter() + new Vector2(Screen.Width * 0.01f - half.X, half.Y * 0.9f - mOffsetY);
        Transform.Position = new Vector3(corner, hud.GetHudZ(GraphicsZ.HUD_1));
        PlaceParts();
    }

    protected virtual void PlaceParts() => mText.Transform.LocalPosition = Indent.ToVector3();

    protected virtual void SetVisible(bool isVisible) => mText.Enabled = isVisible;

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        SetVisible(true);
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetVisible(false);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (SubState != LogicState.Idle)
            return currentState;
        mTimer -= Time.Delta;
        return mTimer <= 0 ? Deactivated : currentState;
    }
}
