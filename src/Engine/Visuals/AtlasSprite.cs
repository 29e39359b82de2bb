namespace NightShift.Engine;

/// <summary>
/// Shows the animations of an atlas. Which one to play is up to the game; <see cref="SpritePump"/> moves them on,
/// also while the sprite is switched off.
/// </summary>
public sealed partial class AtlasSprite : Renderer
{
    private SpriteAtlas? mAtlas;
    private SpriteAnimation?[] mAnimations = [];
    private string mAnimation = "";
    private SpriteAnimation? mFirst;

    public SpriteAtlas? Atlas
    {
        get => mAtlas;
        set
        {
            if (mAtlas == value)
                return;
            mAtlas = value;
            mAnimations = new SpriteAnimation?[value?.Animations.Count ?? 0];
            mFirst = Current = null;
            mRun = Run.Stopped;
        }
    }

    /// <summary>Animation shown from the start; its cell is what <see cref="Size"/> measures.</summary>
    public string Animation
    {
        get => mAnimation;
        set => (mAnimation, mFirst) = (value, null);
    }

    /// <summary>Plays <see cref="Animation"/> at once; otherwise its first frame stands still.</summary>
    public bool PlaysOnStart { get; set; } = true;

    /// <summary>Its picture is read also while it is switched off: for what appears in one frame with much else.</summary>
    public bool KeepsReady { get; set; }

    /// <summary>The animation that plays, or the one that played last.</summary>
    public SpriteAnimation? Current { get; private set; }

    /// <summary>A part of a composite sprite, which moves it on.</summary>
    public bool IsPart { get; set; }

    public int AnimationCount => mAnimations.Length;

    /// <summary>In the order of the atlas.</summary>
    public SpriteAnimation GetAnimation(int index) => mAnimations[index] ??= new SpriteAnimation(mAtlas!.Animations[index]);

    public IEnumerable<SpriteAnimation> Animations
    {
        get
        {
            for (var i = 0; i < mAnimations.Length; i++)
                yield return GetAnimation(i);
        }
    }

    public SpriteAnimation? Find(string name) => mAtlas?.Find(name) is { } found ? GetAnimation(found.Index) : null;

    /// <summary>The first one in the atlas whose name starts like this.</summary>
    public SpriteAnimation? FindByPrefix(string text)
    {
        for (var i = 0; i < mAnimations.Length; i++)
        {
            if (mAtlas!.Animations[i].Name.StartsWith(text, StringComparison.Ordinal))
                return GetAnimation(i);
        }
        return null;
    }

    /// <summary>Somebody asked for an animation that the atlas lacks.</summary>
    public void ReportMissing(string animation) => ContentProblems.Add(Owner, $"there is no animation '{animation}' in '{mAtlas}'");

    internal override void CheckValues()
    {
        if (mAtlas is not null && Animation.Length > 0 && mAtlas.Find(Animation) is null)
            ReportMissing(Animation);
    }

    protected internal override void OnCreated()
    {
        if (Current is null && PlaysOnStart && Animation.Length > 0)
            Play(Animation, IsMirroredX, IsMirroredY);
    }
}
