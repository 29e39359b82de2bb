namespace NightShift.Game;

/// <summary>A box whose text a script sets.</summary>
public interface IDialogBox
{
    void SetText(string aText);

    /// <summary>All of it has been written.</summary>
    bool GetIsTextEnd();

    /// <summary>Seconds for the whole text, mostly the length of its voice; -1 lets only the player turn pages.</summary>
    void SetTotalTimeToWriteText(float aTime);

    void SetTimeBetweenCharacters(float aTime);

    void SetTouchable();

    void SetNotTouchable();
}
