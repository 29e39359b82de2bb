namespace NightShift.Game;

/// <summary>The frame with the face of whoever speaks.</summary>
public class HudCutsceneDialogsPicture : HudSpriteWithBackground
{
    public void SetSpriteFace(HudSpriteFace aFace) { }

    public void SetFondo(string aFondo) { }

    public bool IsSpeaking(string aName) => false;
}
