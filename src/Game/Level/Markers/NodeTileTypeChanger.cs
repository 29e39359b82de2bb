namespace NightShift.Game;

/// <summary>Gives its tile another option, depending on the mode the level is played in.</summary>
public class NodeTileTypeChanger : Node
{
    public bool Change_On_Regular;
    public SpecialTileOptions SpecialTileOptionsRegular;
    public bool Change_On_Challenge;
    public SpecialTileOptions SpecialTileOptionsChallenge;

    private SpecialTileOptions mOriginalSpecialTileOptions;

    /// <summary>In one mode or the other, its floor can be torn out.</summary>
    public bool MakesTearable =>
        (Change_On_Regular && SpecialTileOptionsRegular == SpecialTileOptions.CanBeTurnedIntoVoid) ||
        (Change_On_Challenge && SpecialTileOptionsChallenge == SpecialTileOptions.CanBeTurnedIntoVoid);

    public override void Initialize()
    {
        base.Initialize();
        mOriginalSpecialTileOptions = GetCurrentTile()?.GetSpecialTileOptions() ?? SpecialTileOptions.None;
    }

    /// <summary>At each reset to the level's initial state.</summary>
    public void DoTileChanges() => GetCurrentTile()?.SetSpecialTileOptions(mGameManager.mLevelStateFlags switch
    {
        LevelMode.REGULAR when Change_On_Regular => SpecialTileOptionsRegular,
        LevelMode.CHALLENGE when Change_On_Challenge => SpecialTileOptionsChallenge,
        _ => mOriginalSpecialTileOptions,
    });
}
