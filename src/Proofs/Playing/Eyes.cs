using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What the player can see and hear.</summary>
public sealed class Eyes(Rehearsal play)
{
    /// <summary>That place of the world is in the picture.</summary>
    public static bool Sees(Vector2 place) => HudManager.GetInstance().IsWorldAreaInScreenPoint(place.ToVector3());

    /// <summary>False for a tile or a thing of the level that lies outside the picture.</summary>
    public static bool CanSee(object thing) => thing switch
    {
        Tile tile => Sees(tile.GetTileCenterWorldPosition()),
        LogicInGame logic => Sees(logic.GetPosition().ToVector2()),
        _ => true,
    };

    /// <summary>The animations that a thing shows now.</summary>
    public static IEnumerable<string> LooksOf(Component thing) => thing.GetComponentsInChildren<AtlasSprite>()
        .Where(static sprite => sprite.Enabled)
        .Select(static sprite => sprite.Current?.Name)
        .OfType<string>();

    public static bool Hears(string clip) =>
        World.FindAll<AudioSource>(includeInactive: true).Exists(source => source is { IsPlaying: true, Volume: > 0, Clip: { } playing } &&
            Path.GetFileName(playing.Name).StartsWith(clip, StringComparison.Ordinal));

    /// <summary>Some sprite in the picture plays an animation whose name begins so.</summary>
    public bool Shows(string animation) =>
        play.Visible.OfType<AtlasSprite>().Any(sprite => sprite.Current?.Name.StartsWith(animation, StringComparison.Ordinal) == true);

    public bool Reads(string words) => play.Texts.Any(text => text.ReplaceLineEndings(" ").Contains(words, StringComparison.Ordinal));
}
