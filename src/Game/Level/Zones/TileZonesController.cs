namespace NightShift.Game;

/// <summary>
/// Knows which tile holds which door, shower, terminal or falling part, and, where the hull can break, how the
/// level divides into zones: which of them are linked through doors, reach a breach, or were lived in lately.
/// </summary>
public sealed partial class TileZonesController
{
    private static TileZonesController? mInstance;

    private TilemapModule mTileMapModule = null!;
    private GameManager mGameManager = null!;

    private TileZonesController() { }

    public static TileZonesController GetInstance() => mInstance ??= new TileZonesController();

    public void Initialize()
    {
        mTileMapModule = TilemapModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mHasToManageAraneaHeat = false;
    }

    /// <summary>Unless the game is paused.</summary>
    public void Update()
    {
        if (mHasToUpdate)
            UpdateZoneHasCharacter();
    }

    public void PreResetLevel()
    {
        if (mHasToUpdate)
            ResetLevelLinkedZones();
    }

    public void OnEndLevel()
    {
        mTileZone.Clear();
        mZones.Clear();
        mCharactersToUpdate.Clear();
    }
}
