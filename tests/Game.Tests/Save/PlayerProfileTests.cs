namespace NightShift.Game.Tests;

public sealed class PlayerProfileTests : IDisposable
{
    private readonly SaveFolder mFolder = new();
    private readonly DataSavePlayerProfile mProfile = new();

    public void Dispose() => mFolder.Dispose();

    [Fact]
    public void Only_what_was_secured_comes_back_from_the_file()
    {
        mProfile.SetSavedDataFloat("Depth", 1.5f);
        mProfile.SetSavedDataString("Greeting", "¡Hola, <becario>!");
        mProfile.SetGameEventHappened("Door & key");
        mProfile.SetGameEventPersistentHappened("Slept in");
        mProfile.SecureDataNotSaved();
        mProfile.SetSavedDataFloat("Depth", 9);
        mProfile.SetSavedDataInt("Coffees", 3);
        mProfile.SetGameEventHappened("Alarm");
        mProfile.SaveGame(mFolder.PathOf("one"));
        mProfile.RemoveNotSavedData();
        AssertSecured(mProfile);
        Assert.True(mProfile.GameEventHappened("Slept in"));

        var loaded = new DataSavePlayerProfile();
        loaded.LoadGame(mFolder.PathOf("one"), out var isCorrupted, out var isEmpty);
        Assert.False(isCorrupted || isEmpty || loaded.GameEventHappened("Door & key"));
        loaded.RemoveNotSavedData();
        AssertSecured(loaded);
        Assert.False(loaded.GameEventHappened("Slept in"));
    }

    private static void AssertSecured(DataSavePlayerProfile profile)
    {
        Assert.Equal(1.5f, profile.GetSavedDataFloat("Depth"));
        Assert.Equal("¡Hola, <becario>!", profile.GetSavedDataString("Greeting"));
        Assert.Equal(-1, profile.GetSavedDataInt("Coffees"));
        Assert.True(profile.GameEventHappened("Door & key"));
        Assert.False(profile.GameEventHappened("Alarm"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<profile><event>Alarm</event>")]
    [InlineData("<grimoire/>")]
    [InlineData("<profile><event>Alarm</event><saved_data><int_data><Coffees>many</Coffees></int_data></saved_data></profile>")]
    public void Nothing_is_taken_from_a_damaged_file(string content)
    {
        var path = mFolder.PathOf("one");
        File.WriteAllText(path, content);
        mProfile.LoadGame(path, out var isCorrupted, out var isEmpty);
        mProfile.RemoveNotSavedData();
        Assert.Equal((true, false, false), (isCorrupted, isEmpty, mProfile.GameEventHappened("Alarm")));
        Assert.Equal(content, File.ReadAllText(path));
    }
}
