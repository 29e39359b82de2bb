namespace NightShift.Game;

/// <summary>How somebody looks who stands and talks.</summary>
internal static class Speaking
{
    /// <summary>The idle animation: talking while the dialog shows that face, or as a script wants it.</summary>
    public static string GetIdleName(this SpeakMode aMode, GraphicsSprite aSprite, string aFace)
    {
        var isTalking = aMode == SpeakMode.Force || (aMode == SpeakMode.Auto && GameManager.GetInstance().IsSpeaking(aFace));
        // There are no talking turns.
        aSprite.SetStringToRemoveForTurns(isTalking ? "Hablando" : "");
        return isTalking ? "IdleHablando" : "Idle";
    }
}
