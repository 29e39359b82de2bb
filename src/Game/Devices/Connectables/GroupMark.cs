using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The shape of its colour group, painted on the device above it, for those who do not see colours.</summary>
public class GroupMark : GraphicsSprite
{
    /// <summary>Which output it stands for, on a device with several colours.</summary>
    public string Infix = "";

    /// <summary>The picture that it lies on, if that is not always shown.</summary>
    public AtlasSprite? ShownWith;

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (ShownWith is not null)
            GetRenderer()?.Enabled = ShownWith.Enabled;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        var color = GetComponentInParent<LogicConnectable>()?.GetConnectableColor(Infix) ?? ConnectableColor.NONE;
        SetAnimation(SpriteNames.Get("Mark", color.Suffix()));
    }
}
