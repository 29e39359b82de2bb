using System.Numerics;

namespace NightShift.Game;

/// <summary>What the machines with one button have in common.</summary>
public abstract class LogicMachine : LogicConnectable
{
    /// <summary>Where pulsar, infrared eye and sea gate are drawn once the infrared view has ended.</summary>
    public GraphicsZ LayerAfterInfrared = GraphicsZ.ASSETS_CASCO_0;

    protected HudElementConnectableButton? mHudElement;

    /// <summary>Where the button floats; nothing leaves it where it is.</summary>
    protected virtual Vector2? ButtonPlace => null;

    public override void Initialize()
    {
        base.Initialize();
        mHudElement = GetComponentInChildren<HudElementConnectableButton>(includeInactive: true);
    }

    public override HudElementConnectableButton? GetHudElement() => mHudElement;

    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (!mManualHudPosition && ButtonPlace is { } place)
            aHudElement.Transform.LocalPosition = new Vector3(place, 0);
    }

    protected void ShowButton(string look) => mHudElement?.SetButtonAnimation(look);

    /// <summary>The look of a button that switches something on and off, in one of the button's families.</summary>
    protected void ShowButton(string family, bool isOn) =>
        ShowButton(SpriteNames.Get(family, mIsRemoteControlled ? "Remote" : isOn ? "On" : "Off"));

    protected void ReturnFromInfrared() => SetInfraredLayer(LayerAfterInfrared);
}
