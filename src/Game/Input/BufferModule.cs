namespace NightShift.Game;

/// <summary>The text being typed.</summary>
public sealed class BufferModule
{
    private string inputKeyboardBuffer = "";

    public void ResetLevel() => inputKeyboardBuffer = "";

    public void SetBuffer(string aText) => inputKeyboardBuffer = aText;

    public string GetBuffer() => inputKeyboardBuffer;
}
