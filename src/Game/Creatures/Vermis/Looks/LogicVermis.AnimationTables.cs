namespace NightShift.Game;

// A worm's animations are timed in steps, so that they keep pace with it. Their names begin with its mood.
public partial class LogicVermis
{
    private const float UsualLength = 0.5f;

    private static Dictionary<string, float> sAnimationsTileDurations = [];
    private static Dictionary<string, float> sAnimationsTileDurationsTorax = [];
    private static Dictionary<string, float> sAnimationsTileDurationsTail = [];
    private static Dictionary<string, bool> sAnimationHasDirections = [];

    public static void InitAnimationsDurationDictionary()
    {
        var head = sAnimationsTileDurations = [];
        var torax = sAnimationsTileDurationsTorax = [];
        var tail = sAnimationsTileDurationsTail = [];
        sAnimationHasDirections = [];
        string[] plain = [""], steady = ["", "T"], changing = ["Trans", "UnTrans"];
        string[] turns = ["RightToUp", "RightToDown", "UpToRight", "DownToRight"];
        string[] halves = ["RightToUpPart1", "RightToUpPart2", "UpToRightPart1", "UpToRightPart2"];

        AddLengths(steady, ["Walk"], true, 1, head, torax, tail);
        AddLengths(changing, ["Walk"], true, 0.5f, head, torax, tail);
        AddLengths(steady, ["WalkB"], true, 1, torax, tail);
        AddLengths(steady, ["WalkLong", "Detectar"], true, 1, head);
        AddLengths(plain, ["Blocked", "TBlocked", "TFusion", "Attack"], true, 0.5f, head);
        AddLengths(plain, ["Fusion"], true, 2.5f, head);

        AddLengths(steady, turns, false, 0.5f, head, tail);
        AddLengths(changing, turns, false, 0.5f, head);
        AddLengths(steady, ["RightToDownPart2", "DownToRightPart2", "UpToRightPart2"], false, 0.1f, head);
        AddLengths([.. steady, .. changing], halves, false, 0.5f, torax);
        AddLengths(plain, ["FusionRightUp", "FusionRightDown"], false, 2.5f, head);
        AddLengths(plain, ["Void"], false, 1, head, torax, tail);
        AddLengths([.. steady, .. changing], ["WalkUp"], false, 0);
    }

    private static void AddLengths(
        string[] prefixes, string[] names, bool hasDirections, float length, params Dictionary<string, float>[] tables)
    {
        string[] suffixes = hasDirections ? ["Up", "Down", "X"] : [""];
        foreach (var name in prefixes.SelectMany(_ => names, string.Concat))
        {
            sAnimationHasDirections[name] = hasDirections;
            foreach (var table in tables)
                Array.ForEach(suffixes, suffix => table[name + suffix] = length);
        }
    }

    /// <summary>Answers the seconds of one pass, before the slow factor.</summary>
    public float SetSpriteAnimationTime(
        GraphicsSprite aSprite, string aAnimation, Orientation8 aOrientation, bool isTail, bool isLastTail, float aSlowFactor)
    {
        if (sAnimationHasDirections.GetValueOrDefault(aAnimation))
        {
            aAnimation = aOrientation switch
            {
                Orientation8.Up => aSprite.GetAnimationUp(aAnimation),
                Orientation8.Down => aSprite.GetAnimationDown(aAnimation),
                Orientation8.Right or Orientation8.Left => aSprite.GetAnimationX(aAnimation),
                _ => aAnimation,
            };
        }
        var lengths = !isTail ? sAnimationsTileDurations : isLastTail ? sAnimationsTileDurationsTail : sAnimationsTileDurationsTorax;
        var time = mTimeToWalkOneTile * lengths.GetValueOrDefault(aAnimation, UsualLength);
        aSprite.SetAnimationTime(aAnimation, time * aSlowFactor);
        return time;
    }

    public static string GetAnimationTransformPrefix(TransformState aState, string aAnimation) => aState switch
    {
        TransformState.Transform => SpriteNames.Get("Trans", aAnimation),
        TransformState.Transformed => SpriteNames.Get("T", aAnimation),
        TransformState.UnTransform => SpriteNames.Get("UnTrans", aAnimation),
        _ => aAnimation,
    };

    /// <summary>The head's drawn animation for its mood. A walk that shows a change lasts half a step and needs a sequel.</summary>
    public string GetAnimationDependingOnCurrentTransformState(string aAnimation, out bool oNeedsToSetWalkAnimationAfterTransform)
    {
        var isChanging = mTransformState is TransformState.Transform or TransformState.UnTransform;
        oNeedsToSetWalkAnimationAfterTransform = isChanging && aAnimation is "Walk" or "WalkB" or "WalkLong";
        return aAnimation switch
        {
            "Void" or "Attack" or "Fusion" or "FusionRightUp" or "FusionRightDown" => aAnimation,
            "WalkB" or "Blocked" when isChanging => GetAnimationTransformPrefix(mTransformState, "Walk"),
            _ => GetAnimationTransformPrefix(mTransformState, aAnimation),
        };
    }

    /// <summary>A short code for a walk or a turn, to list what a worm shows.</summary>
    public static string GetAnimationAbreviation(string aAnimation, bool mIsTorax, bool mIsTruncated, out int oAddFrames)
    {
        var prefix = Array.Find(["UnTrans", "Trans", "T"], known => aAnimation.StartsWith(known, StringComparison.Ordinal)) ?? "";
        var name = aAnimation[prefix.Length..];
        oAddFrames = mIsTorax && name is "RightToUpPart2" or "UpToRightPart2" ? 5 : 0;
        var code = (prefix, name) switch
        {
            (not "UnTrans", "WalkUp") or ("", "WalkBUp") => "U",
            (not "UnTrans", "WalkDown") or ("", "WalkBDown") => "D",
            (not "UnTrans", "WalkX") or ("", "WalkBX") => "R",
            (_, "RightToUp" or "RightToUpPart1") => "RU",
            (_, "UpToRight" or "UpToRightPart1") => "UR",
            (_, "RightToDown") => "RD",
            (_, "DownToRight") => "DR",
            (_, "RightToDownPart2") => "RDE",
            (_, "DownToRightPart2") => "DRE",
            (_, "RightToUpPart2") => mIsTorax ? "RU" : "RUE",
            (_, "UpToRightPart2") => mIsTorax ? "UR" : "URE",
            _ => "0",
        };
        return mIsTruncated ? code + "t" : code;
    }
}
