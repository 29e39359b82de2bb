using NightShift.Engine;

namespace NightShift.Tests;

public sealed class CrashLogTests : IDisposable
{
    private readonly string mOldFolder = App.DataFolder;
    private readonly string mTemporary = Directory.CreateTempSubdirectory("night-shift-crash-").FullName;

    public void Dispose()
    {
        App.DataFolder = mOldFolder;
        Directory.Delete(mTemporary, recursive: true);
    }

    [Fact]
    public void Crashes_gather_in_the_data_folder_which_may_not_be_there_yet()
    {
        App.DataFolder = Path.Combine(mTemporary, "new");
        CrashLog.Write(new InvalidOperationException("first"));
        var file = CrashLog.Write(new InvalidOperationException("second"))!;
        Assert.Equal(App.DataFolder, Path.GetDirectoryName(file));
        Assert.Matches("(?s)first.*second", File.ReadAllText(file));
    }

    [Fact]
    public void Without_a_data_folder_the_log_lies_elsewhere()
    {
        File.WriteAllText(App.DataFolder = Path.Combine(mTemporary, "taken"), "");
        var file = CrashLog.Write(new InvalidOperationException("homeless"))!;
        Assert.Contains("homeless", File.ReadAllText(file));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }
}
