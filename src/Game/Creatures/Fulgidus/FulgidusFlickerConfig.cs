using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The beat of the electric creatures: a rest, some short flickers, a big one, and then the shock.</summary>
public sealed class FulgidusFlickerConfig
{
    /// <summary>At least one.</summary>
    public int ShortFlickerAmount = 1;

    /// <summary>Seconds before the first short flicker.</summary>
    public float FromIdleToStartFlickering = 1;

    /// <summary>Seconds after each short flicker.</summary>
    public float GapBetweenShortFlickers = 1;

    /// <summary>Seconds from the big flicker to the shock.</summary>
    public float GapBigFlicker = 1;

    public static bool Crosses(float mark, float lastTime, float time) => lastTime < mark && mark <= time;

    public static bool CrossesAny(float[] marks, float lastTime, float time)
    {
        foreach (var mark in marks)
        {
            if (Crosses(mark, lastTime, time))
                return true;
        }
        return false;
    }

    /// <summary>Without a short flicker all three stay as they are.</summary>
    public void UpdateFlickeringConfiguration(
        ref float allFlickeringTime, ref float[] intermitenteTimeMarks, ref float bigIntermitenteTimeMark)
    {
        if (ShortFlickerAmount < 1)
        {
            Log.Error("Fulgidus Controller El valor de small flicker amount (número de parpadeos) tiene que ser mayor a cero.");
            return;
        }
        var time = FromIdleToStartFlickering;
        intermitenteTimeMarks = new float[ShortFlickerAmount];
        for (var i = 0; i < ShortFlickerAmount; i++, time += GapBetweenShortFlickers)
            intermitenteTimeMarks[i] = time;
        bigIntermitenteTimeMark = time;
        allFlickeringTime = time + GapBigFlicker;
    }
}
