using System.Numerics;

namespace NightShift.Engine;

/// <summary>A controller. Sticks run from -1 to 1, up is positive.</summary>
public sealed class Gamepad
{
    private uint mDown;
    private uint mBefore;

    public bool IsConnected { get; internal set; }

    public string Name { get; internal set; } = "";

    public Vector2 LeftStick { get; internal set; }

    public Vector2 RightStick { get; internal set; }

    public bool IsDown(GamepadButton button) => (mDown & 1u << (int)button) != 0;

    /// <summary>Went down in this frame.</summary>
    public bool WasPressed(GamepadButton button) => (mDown & ~mBefore & 1u << (int)button) != 0;

    public bool WasReleased(GamepadButton button) => (~mDown & mBefore & 1u << (int)button) != 0;

    internal void Update(uint buttons)
    {
        mBefore = mDown;
        mDown = buttons;
    }
}
