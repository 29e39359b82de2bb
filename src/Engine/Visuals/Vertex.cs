using System.Numerics;
using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>One corner of what is drawn, laid out as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Vertex
{
    public Vector3 Position;

    /// <summary>Place in the picture; 0, 0 is its top left corner.</summary>
    public Vector2 Uv;

    /// <summary>Premultiplied; alpha 0 with a colour adds to what lies behind.</summary>
    public uint Color;

    /// <summary>For text how far from the letter's edge the ink reaches; for a sprite with a waterline, its height.</summary>
    public float Reach;

    /// <summary>The part of the picture that belongs to this drawing: left, top, right, bottom, each in 65535ths.</summary>
    public ulong Frame;

    public static readonly ulong WholePicture = PackFrame(0, 0, 1, 1);

    public static ulong PackFrame(float left, float top, float right, float bottom)
    {
        return Part(left) | Part(top) << 16 | Part(right) << 32 | Part(bottom) << 48;

        static ulong Part(float value) => (ulong)(Math.Clamp(value, 0, 1) * 65535 + 0.5f);
    }
}
