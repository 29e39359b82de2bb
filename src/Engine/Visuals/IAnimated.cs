namespace NightShift.Engine;

/// <summary>Plays named animations: one sprite, or a composite of several.</summary>
public interface IAnimated
{
    /// <summary>The animation that plays or played last; empty for none.</summary>
    string CurrentName { get; }

    /// <summary>The one after it in the list, and the first after the last; none while nothing was played.</summary>
    string? NextName { get; }

    /// <summary>The frame of the current animation that shows.</summary>
    int Frame { get; }

    bool Has(string name);

    bool HasStartingWith(string text);

    /// <summary>0 when there is none of that name.</summary>
    int FrameCountOf(string name);

    /// <summary>In seconds; 0 when there is none of that name.</summary>
    float DurationOf(string name);

    /// <summary>Sets the speed, for this sprite alone, so that the animation takes that long.</summary>
    void SetDuration(string name, float seconds);

    bool Play(string name, bool mirrorX = false, bool mirrorY = false);

    bool PlayReversed(string name, bool mirrorX = false, bool mirrorY = false);

    void Stop();

    void Pause();

    void Unpause();

    void Step(float seconds);

    void SetFrame(int frame);

    void SetMirroring(bool mirrorX, bool mirrorY);

    void SetFrameShown(Action<AtlasSprite, int>? callback);
}
