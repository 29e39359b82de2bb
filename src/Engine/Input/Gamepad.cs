using System.Numerics;

namespace NightShift.Engine;

/// <summary>A controller. Sticks run from -1 to 1, up is positive.</summary>
public sealed class Gamepad
{
    private uint mHeld;
    private uint mTapped;
    private uint mDown;
    private uint mBefore;

    public bool IsConnected { get; set; }

    public string Name { get; set; } = "";

    public Vector2 LeftStick { get; set; }

    public Vector2 RightStick { get; set; }

    public bool IsDown(GamepadButton button) => (mDown & 1u << (int)button) != 0;

    /// <summary>Went down in this frame.</summary>
    public bool WasPressed(GamepadButton button) => (mDown & ~mBefore & 1u << (int)button) != 0;

    public bool WasReleased(GamepadButton button) => (~mDown & mBefore & 1u << (int)button) != 0;

    public bool IsAnyDown => mDown != 0;

    public bool WasAnyPressed => (mDown & ~mBefore) != 0;

    /// <summary>The buttons held now, one bit each; the next frame takes them in.</summary>
    public void Report(uint buttons)
    {
        mHeld = buttons;
        mTapped |= buttons;
    }

    internal void Advance()
    {
        mBefore = mDown;
        mDown = mHeld | mTapped;
        mTapped = 0;
    }
}
