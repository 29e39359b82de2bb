/*
 * Prepares a level's scripts in steps spread over many calls. OnStartLevel does one step per call
 * and moves LoadingInstruction on: it clears the last level and registers objects, asks the owners
 * for their scripts, compiles what ReadCode queued in mLuasToRead, and finds the HUD elements.
 * Compile loads a script's listed resources into the caches, then puts the result in
 * mCutscenesDictionary, where StartExecutingLua looks for it. ReadCodeByAnotherCode only fills
 * mLuaCodes, which StartExecutingLua does not read.
 */
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

// How scripts get ready while a level loads: their owners hand them in, then one is compiled in each frame.
public partial class LuaModule
{
    private const string ScriptEnding = "_LUA";
    private const string ResourcesFolder = "Resources";

    /// <summary>The names that callers use, with the ending that the scripts' files have.</summary>
    public static readonly Dictionary<string, string> sLuaCutscenesNames = [];

    /// <summary>All compiled scripts; those that can run are in <see cref="mCutscenesDictionary"/> too.</summary>
    public readonly Dictionary<string, LuaCode> mLuaCodes = [];

    private readonly Dictionary<string, Cutscene> mCutscenesDictionary = [];
    private readonly List<TextFile> mLuasToRead = [];
    private readonly Dictionary<string, LogicInGame> mPersistentLogicsToRegister = [];
    private int mCutsceneUniqueID;

    /// <summary>
    /// In these caches a null value means that the load was tried and failed. Meshes, materials and
    /// clips are keyed by the path below "Resources" without its ending, faces by the path handed
    /// to GetFace.
    /// </summary>
    private readonly Dictionary<string, Mesh?> mMeshResources = [];
    private readonly Dictionary<string, Material?> mMaterialResources = [];
    private readonly Dictionary<string, AudioClip?> mAudioClipResources = [];
    private readonly Dictionary<string, HudSpriteFace?> mHudSpriteFaceResources = [];

    /// <summary>What scripts ask to have loaded, as "kind;key;path".</summary>
    public List<string> mResourcesPreloadedFromThisLevel = [];

    /// <summary>One stage of a level's start, from 112 to 129.</summary>
    public void OnStartLevel()
    {
        sLabels.Clear();
        sLuaCutscenesNames.Clear();
        // A ref, so each assignment to stage writes straight into the controller and decides what
        // the next call does.
        ref var stage = ref mGameManager.mManagerController.LoadingInstruction;
        switch (stage)
        {
            case 112:
                ForgetLevel();
                ResetToInitialLevelState_RegisterAllObjects();
                stage = 113;
                break;
            case 113:
                // Emptied before the message goes out, because the owners answer it by calling
                // ReadCode, which adds to this list.
                mLuasToRead.Clear();
                LogicManager.GetInstance().SendMessageToAllComponents("InitializeLua");
                stage = 114;
                break;
            // One script a call: with three queued, three calls compile and a fourth moves on to
            // 120, which the default case then takes to 130.
            case 114 when mLuasToRead.Count > 0:
                Compile(mLuasToRead[0]);
                mLuasToRead.RemoveAt(0);
                break;
            case 114:
                stage = 120;
                break;
            default:
                FindHudElements();
                stage = 130;
                break;
        }
    }

    /// <summary>Called by whoever owns a script, in answer to "InitializeLua".</summary>
    public void ReadCode(TextFile codeToRead, bool ignoreCutsceneLevelLimitation)
    {
        var name = codeToRead.Name;
        // "Lab-Intro_LUA" belongs to level "Lab"; a name without a dash is taken whole as the
        // level. "Lab" fits the current level "Rooms/Lab" and also "Rooms/LabPAINT". Elsewhere the
        // script is logged and not queued, unless the caller lifts the limit.
        var dash = name.IndexOf('-');
        var level = dash < 0 ? name : name[..dash];
        var current = mGameManager.mCurrentLevelName;
        // A room lies in a folder, its scripts lie with all others.
        var place = current.Split('/')[^1];
        if (ignoreCutsceneLevelLimitation || level == place || level + "PAINT" == place)
            mLuasToRead.Add(codeToRead);
        else
            Log.Error($" ERROR: Cutscene {name} is not from level {current}");
    }

    /// <summary>Compiles a script that only another one wants to have ready. Answers what it wants itself.</summary>
    public List<string> ReadCodeByAnotherCode(TextFile codeToRead)
    {
        var preloads = new List<string>();
        if (!mLuaCodes.ContainsKey(codeToRead.Name))
            mLuaCodes[codeToRead.Name] = ReadLua(codeToRead, preloads);
        return preloads;
    }

    /// <summary>Scripts may name this object; a persistent one in all later levels too.</summary>
    public void RegisterObject(string aName, LogicInGame aObject, bool aPersistent)
    {
        mFunctionCaller.RegisterObject(aName, aObject);
        // ForgetLevel leaves this dictionary alone, so stage 112 registers these objects again.
        // TryAdd keeps the first object when a name comes twice.
        if (aPersistent)
            mPersistentLogicsToRegister.TryAdd(aName, aObject);
    }

    /// <summary>"Intro" and "Intro_LUA" both mean the script "Intro_LUA".</summary>
    public static string GetCutsceneName(string aName)
    {
        if (aName.EndsWith(ScriptEnding, StringComparison.Ordinal))
            return aName;
        if (!sLuaCutscenesNames.TryGetValue(aName, out var name))
            sLuaCutscenesNames[aName] = name = aName + ScriptEnding;
        return name;
    }

    private void ForgetLevel()
    {
        // Compile counts up before use, so the first script gets id 2; -1 stays free to mean none.
        mCutsceneUniqueID = 1;
        mCountdownWasAdded = false;
        mCutscenesDictionary.Clear();
        mLuaCodes.Clear();
        ForgetResources();
        mHudSpriteFaceResources.Clear();
        mResourcesPreloadedFromThisLevel = [];
        mFunctionCaller.OnStartLevel();
    }

    /// <summary>
    /// Faces are left out, since OnEndLevel has to take them off the HUD before it forgets them.
    /// </summary>
    private void ForgetResources()
    {
        mMeshResources.Clear();
        mMaterialResources.Clear();
        mAudioClipResources.Clear();
    }

    private void ResetToInitialLevelState_RegisterAllObjects()
    {
        foreach (var logic in World.FindAll<LogicInGame>())
        {
            if (!logic.DoNotRegisterLUA)
                mFunctionCaller.RegisterObject(logic.Name, logic);
        }
        foreach (var (name, logic) in mPersistentLogicsToRegister)
            mFunctionCaller.RegisterObject(name, logic);
    }

    private void Compile(TextFile script)
    {
        if (mLuaCodes.ContainsKey(script.Name))
            return;
        LoadCutsceneResources(script);
        var code = mLuaCodes[script.Name] = ReadLua(script, mResourcesPreloadedFromThisLevel);
        mCutscenesDictionary[script.Name] = new Cutscene(script.Name, code, ++mCutsceneUniqueID);
    }

    private LuaCode ReadLua(TextFile script, List<string> preloads)
    {
        var source = ScriptSource.Read(script);
        preloads.AddRange(source.Preloads);
        return new LuaCode(source, mFunctionCaller);
    }

    /// <summary>Loads what the script's list names, so that nothing stalls when the script runs.</summary>
    public void LoadCutsceneResources(TextFile aScript)
    {
        // "Lab-Intro_LUA" has its list in "Lua/UsedFiles/RESOURCES-Lab-Intro.xml".
        var path = $"Lua/UsedFiles/RESOURCES-{aScript.Name.Replace(ScriptEnding, "")}.xml";
        if (Resources.ReadText(path) is not { } text)
        {
            Log.Info($"[ LUA MODULE ] : {path} does not exist: {aScript.Name} loads what it needs when it needs it");
            return;
        }
        try
        {
            // Parse reads the whole text before the loop starts, so a malformed list loads
            // nothing. The mistake is logged and Compile goes on with the script.
            foreach (var resource in XElement.Parse(text).Descendants("Resource"))
                LoadResource(ValueOf(resource, "type"), ValueOf(resource, "path"));
        }
        catch (XmlException mistake)
        {
            Log.Error($"[ LUA MODULE ] : {path}: {mistake.Message}");
        }

        // The last of several equal elements counts; a missing one gives an empty string, and
        // LoadResource passes over an empty kind.
        static string ValueOf(XElement resource, string name) => resource.Elements(name).LastOrDefault()?.Value ?? "";
    }

    private void LoadResource(string kind, string path)
    {
        switch (kind)
        {
            case "HudSpriteFace":
                GetFace(path);
                return;
            case "Speaker":
                GetFaceOf(path);
                return;
            case "Song":
                mAudioManager.LoadSong(path, 0);
                return;
            case not ("Material" or "Mesh" or "Voice"):
                return;
        }
        // Takes an ending of four characters for granted: "Assets/Resources/Art/Box.obj" becomes
        // "Art/Box.obj" and then the key "Art/Box". Five characters are the least that leave a
        // key.
        if (GetCorrectResourcePath(path) is not { Length: > 4 } file)
        {
            Log.Error("[LUA MODULE ] Error reading lua resources!");
            return;
        }
        var key = file[..^4];
        if (kind == "Material")
            Load(mMaterialResources, key, Material.Load);
        else if (kind == "Mesh")
            Load(mMeshResources, key, Mesh.Load);
        else
            Load(mAudioClipResources, key, AudioClip.Load);
    }

    private static T? Load<T>(Dictionary<string, T?> loaded, string key, Func<string, T?> load) where T : class
    {
        if (loaded.TryGetValue(key, out var known))
            return known;
        // Stored before it is tested, so a missing resource is looked for and reported once, until
        // the cache is cleared.
        if ((loaded[key] = load(key)) is not { } resource)
        {
            Log.Error($"[ LUA MODULE ] : there is no {typeof(T).Name} '{key}'");
            return null;
        }
        return resource;
    }

    /// <summary>The part of a project path that counts here: what follows the folder "Resources".</summary>
    private static string GetCorrectResourcePath(string path)
    {
        var parts = path.Split('/');
        // The first folder of exactly that name counts. Without one the answer is empty, which
        // LoadResource reports as an error.
        var folder = Array.IndexOf(parts, ResourcesFolder);
        return folder < 0 ? "" : string.Join('/', parts[(folder + 1)..]);
    }
}
