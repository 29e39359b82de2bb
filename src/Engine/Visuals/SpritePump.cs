namespace NightShift.Engine;

/// <summary>Moves all sprites on by the time of the frame. A scene needs one; more do no harm.</summary>
public sealed class SpritePump : Component
{
    private static int sLastFrame = -1;

    internal static void Reset() => sLastFrame = -1;

    protected internal override void OnFrame()
    {
        if (sLastFrame == Time.FrameCount)
            return;
        sLastFrame = Time.FrameCount;
        AtlasSprite.AdvanceAll(Time.Delta);
        CompositeSprite.AdvanceAll(Time.Delta);
    }
}
