using NightShift.Engine;

namespace NightShift.Game;

public partial class AudioManager
{
    /// <summary>When a clip was last started, and who was refused it since.</summary>
    public sealed class ClipInfo(string aName, AudioClip aClip, float aRecentlyPlayedTime)
    {
        public float RecentlyPlayedTime = aRecentlyPlayedTime;
        public string Name = aName;
        public AudioClip Clip = aClip;
        public AudioComponent? AudioComponentWhoPlayedSound;

        /// <summary>Packed from the first slot on.</summary>
        public readonly AudioComponent?[] TriedToPlayButCouldnt = new AudioComponent?[25];
    }
}
