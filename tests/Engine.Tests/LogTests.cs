namespace NightShift.Engine.Tests;

public class LogTests
{
    [Fact]
    public void AFaultIsToldOnceAScene()
    {
        using var content = new TestContent();
        content.LoadScene("<scene/>");
        var lines = new List<string>();
        var faults = new List<string>();
        Log.Written += lines.Add;
        Log.Faulted += faults.Add;

        Log.Error("It drips.");
        Log.Warning("It drips.");
        Log.Info("Day 1.");
        Log.Info("Day 1.");
        content.LoadScene("<scene/>");
        Log.Error("It drips.");
        Log.Written -= lines.Add;
        Log.Faulted -= faults.Add;

        Assert.Equal(["It drips.", "Day 1.", "Day 1.", "It drips."], lines);
        Assert.Equal(["It drips.", "It drips."], faults);
    }
}
