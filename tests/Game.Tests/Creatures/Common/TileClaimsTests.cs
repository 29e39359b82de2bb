namespace NightShift.Game.Tests;

public sealed class TileClaimsTests : IDisposable
{
    private const string Ann = "Ann";
    private const string Bob = "Bob";

    private readonly TestGame mGame = new();
    private readonly TileTable<string> mStanders = [];
    private readonly TileTable<string> mClaimants = [];
    private readonly Dictionary<string, Tile> mStandsOn = [];
    private readonly Dictionary<string, Tile> mGoesTo = [];
    private readonly TileClaims<string> mClaims;
    private readonly Tile[] mRow;

    public TileClaimsTests()
    {
        mRow = [.. Grids.Make("...").TileList];
        mClaims = new(mStanders, mStandsOn, mClaimants, mGoesTo);
        mClaims.Enter(Ann, mRow[0]);
        mClaims.Enter(Bob, mRow[2]);
    }

    public void Dispose() => mGame.Dispose();

    /// <summary>Who stands on the three tiles, and who has claimed them.</summary>
    private string Tables => $"{Draw(mStanders)} {Draw(mClaimants)}";

    private string Draw(TileTable<string> table) => string.Concat(mRow.Select(tile => table.At(tile)?[0] ?? '.'));

    [Fact]
    public void The_first_to_ask_gets_a_tile_and_the_other_keeps_his_old_claim()
    {
        Assert.False(mClaims.Update(Ann, mRow[0], next: mRow[1]));
        mClaims.Update(Bob, mRow[2], next: mRow[1]);
        Assert.Equal("A.B .AB", Tables);
        Assert.True(mClaims.IsTakenByOther(mRow[1], Bob));
        Assert.False(mClaims.IsTakenByOther(mRow[1], Ann));

        Assert.True(mClaims.Update(Ann, mRow[1], next: mRow[0]));
        mClaims.Update(Bob, mRow[2], next: mRow[1]);
        Assert.Equal(".AB AB.", Tables);
        Assert.True(mClaims.IsTakenByOther(mRow[1], Bob));
    }

    [Fact]
    public void Who_leaves_a_shared_tile_leaves_the_entry_of_the_other()
    {
        mClaims.Update(Bob, mRow[0], next: null);
        Assert.Equal("B.. B..", Tables);
        mClaims.Update(Ann, mRow[1], next: null);
        Assert.Equal("BA. BA.", Tables);
    }

    [Fact]
    public void Who_is_gone_holds_nothing_until_he_is_back_even_on_the_same_tile()
    {
        mClaims.Update(Ann, null, next: mRow[1]);
        Assert.Equal("..B ..B", Tables);
        Assert.Null(mClaims.TileOf(Ann));
        mClaims.Update(Ann, mRow[0], next: null);
        Assert.Equal("A.B A.B", Tables);

        mClaims.Clear();
        Assert.Equal(0, mStanders.Count + mStandsOn.Count + mClaimants.Count + mGoesTo.Count);
    }
}
