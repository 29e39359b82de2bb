/*
 * Turns the speaker named by a script line into a portrait on the HUD. SetPicture finds the face's
 * name in mMeshHudElementsCares, GetFace loads the face on first use and keeps it in
 * mHudSpriteFaceResources, and the HUD manager then swaps it for the one named in mCurrentCara.
 * The loading code goes through GetFaceOf and GetFace too, so a face listed for a script can be
 * ready before its first line.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Who speaks: the face in the portrait frame.
public partial class LuaModule
{
    private const string FacesFolder = "Assets/Resources/GUI/HUD/SpritesCaras/";
    private const string FacePrefix = "HudCaraCutscene";
    private const string AtlasFolder = "Assets/Art/Cutscenes/OldBackgrounds/CutscenesAtlas/cutscenes_atlas/";

    /// <summary>Speakers may also be named by a picture of an atlas. The rest are their names and the end of their face's name.</summary>
    private static readonly (string Atlas, string Speaker, string Face)[] sFaces =
    [
        ("computer", "Plato", "Plato"),
        ("vavove", "Vavove", "Vavove"),
        ("professorostrak", "ProfessorOstrak", "ProfessorOstrak"),
        ("", "ProfessorOstrakMutante", "ProfessorOstrakMutante"),
        ("fire", "Fire", "Fire"),
        ("hugokhan", "ZizeRidu", "ZizeRidu"),
        ("defaultinterface", "DefaultInterface", "DefaultInterfaceVoice"),
        ("soldier1", "Soldier1", "Soldier"),
        ("soldier2", "Soldier2", "Soldier"),
        ("soldier3", "Soldier3", "Soldier"),
        ("soldier4", "Soldier4", "Soldier"),
        ("megaphoneoperator", "MegaphoneOperator", "Soldier"),
        ("face1", "Warlord3", "Warlord3"),
        ("face2", "Warlord2", "Warlord2"),
        ("face3", "Warlord4", "Warlord4"),
        ("randomguy1", "Warlord1", "Warlord1"),
        ("interferencies", "Interference", "Interferences"),
        ("", "Interferences", "Interferences"),
        ("", "Clon", "Clon"),
        ("", "Ro", "Ro"),
    ];

    /// <summary>
    /// Keys are speaker names and full atlas paths, values the names of the face templates.
    /// </summary>
    private readonly Dictionary<string, string> mMeshHudElementsCares = CreateCaresDictionary();

    /// <summary>Name of the face that shows; empty for none.</summary>
    private string mCurrentCara = "";

    /// <summary>Shows who speaks and moves the mouth. Only in the mode with a face, while a speech box shows.</summary>
    public void SetPicture(string aSpeaker, string aFaceAnimation)
    {
        if (mDialogMode != DialogMode.Dialog || !IsSpeechActive() || !mMeshHudElementsCares.ContainsKey(aSpeaker))
            return;
        if (mHudManager.IsHudElementActive("HudSkipCutscene"))
            EndHidePause();
        if (GetFaceOf(aSpeaker) is not { } face || face == null)
            return;
        // Soldier1 and Soldier2 share the face HudCaraCutsceneSoldier, so when one answers the
        // other nothing is swapped and only the animation below changes.
        if (mCurrentCara != face.Name && !mHudManager.IsHudElementActive(face.Name))
        {
            mHudManager.DeactivateHudElement(mCurrentCara);
            mHudManager.ActivateHudElement(face);
            face.CancelBlocks();
            mHudCutsceneDialogsPicture?.SetSpriteFace(face);
            mCurrentCara = face.Name;
        }
        face.SetCurrentAnimation(aFaceAnimation);
    }

    public void SetFondo(string aAnimation)
    {
        if (mDialogMode == DialogMode.Dialog)
            mHudCutsceneDialogsPicture?.SetFondo(aAnimation);
    }

    /// <summary>
    /// Only forgets the name; it takes nothing off the HUD.
    /// </summary>
    public void SetNoCara() => mCurrentCara = "";

    /// <summary>That character's face is in the portrait frame.</summary>
    public bool IsSpeaking(string aCharacter) => mDialogMode == DialogMode.Dialog && mHudCutsceneDialogsPicture != null &&
        mHudCutsceneDialogsPicture.IsEnabled() && mHudCutsceneDialogsPicture.IsSpeaking(aCharacter);

    /// <summary>None for somebody who can't speak.</summary>
    public HudSpriteFace? GetFaceOf(string aSpeaker) =>
        mMeshHudElementsCares.TryGetValue(aSpeaker, out var name) ? GetFace(FacesFolder + name) : null;

    private HudSpriteFace? GetFace(string path)
    {
        // A known face may be null: a failed load is kept as well, so it is tried and logged once
        // until the dictionary is cleared.
        if (mHudSpriteFaceResources.TryGetValue(path, out var known))
            return known;
        // For "Assets/Resources/GUI/HUD/SpritesCaras/HudCaraCutsceneFire" the object is named
        // "HudCaraCutsceneFire" and its template is loaded from
        // "GUI/HUD/SpritesCaras/HudCaraCutsceneFire".
        var name = path[(path.LastIndexOf('/') + 1)..];
        var template = Resources.LoadTemplate(path.Replace("Assets/Resources/", ""));
        // Created inactive, so that loading a face ahead of time does not show it; SetPicture
        // activates it.
        var face = template is null
            ? null
            : mGameManager.CreateDeactivatedGameObject(template, name).GetComponent<HudSpriteFace>();
        mHudSpriteFaceResources[path] = face;
        if (face is null)
            Log.Error($"[ LUA MODULE ] : there is no face '{path}'");
        else
            mHudManager.AddHudElement(face);
        return face;
    }

    private static Dictionary<string, string> CreateCaresDictionary()
    {
        var faces = new Dictionary<string, string>();
        foreach (var (atlas, speaker, face) in sFaces)
        {
            // The row of "fire" yields two keys, the atlas path ending in "fire.obj" and "Fire",
            // both for "HudCaraCutsceneFire". A row with an empty atlas yields the speaker's key
            // alone.
            if (atlas.Length > 0)
                faces[$"{AtlasFolder}{atlas}.obj"] = FacePrefix + face;
            faces[speaker] = FacePrefix + face;
        }
        return faces;
    }
}
