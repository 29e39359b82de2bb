using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An arrow of a <see cref="HudSpriteCombobox"/>. It breathes to draw the eye.</summary>
public class HudSpriteComboboxButton : HudSpriteButton
{
    /// <summary>1 for the next value, -1 for the one before.</summary>
    public int mIncrement = 1;

    private HudSpriteCombobox? mCombobox;
    private Vector2 mSpriteBaseSize;

    public override void Initialize()
    {
        base.Initialize();
        mCombobox = GetComponentInParent<HudSpriteCombobox>();
        if (mCombobox == null)
            ContentProblems.Add(Owner, "the arrow stands below no selector");
        mSpriteBaseSize = mSpriteInitialSize * 0.6f;
    }

    public override void DoButtonAction() => mCombobox?.ChangeValue(mIncrement);

    public void Activate()
    {
        mHudManager.ActivateHudElement(this);
        GetRenderer()!.Enabled = true;
    }

    public void Deactivate()
    {
        mHudManager.DeactivateHudElement(this);
        GetRenderer()!.Enabled = false;
    }

    public override void UpdateComponent()
    {
        var breath = SubState == Over ? 1.4f : 1 + ((float)Math.Sin(2 * Time.SinceStart) + 1) * 0.2f;
        SetSpriteSize(mSpriteBaseSize * (0.8f + 0.35f * breath));
        base.UpdateComponent();
    }
}
