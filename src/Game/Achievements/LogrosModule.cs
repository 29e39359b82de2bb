namespace NightShift.Game;

/// <summary>The achievements.</summary>
[Placeholder]
public partial class LogrosModule
{
    private static LogrosModule? mInstance;

    public static LogrosModule GetInstance() => mInstance ??= new LogrosModule();

    public void Initialize() { }

    public void OnStartLevel() { }

    public void ResetLevel() { }

    public void OnReloadState() { }

    public void SecureLogros() { }

    public void SetLogro(string id) { }

    public void UnsetLogro(string id) { }

    public int mNumLogros;

    public void LoadLogrosSaveStatus() { }

    public bool IsLogroLocalUnlocked(string level, string id) => false;

    /// <summary>"A", "B" and "C", as far as the level has them.</summary>
    public List<string> GetLevelLogrosIDs(string level) => [];

    /// <summary>In the profile for good.</summary>
    public bool IsLogroUnlockedFull(string level, string id) => false;

    /// <summary>Nobody is told of it before he has it.</summary>
    public bool IsLogroHidden(string level, string id) => false;

    public void SetLogroSprites(
        GraphicsSprite spriteA, GraphicsSprite spriteB, GraphicsSprite spriteC, HudLogroSprite hudA, HudLogroSprite hudB, HudLogroSprite hudC)
    { }
}
