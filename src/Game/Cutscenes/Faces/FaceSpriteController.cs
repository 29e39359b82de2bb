namespace NightShift.Game;

/// <summary>
/// Decides what each layer of a talking face shows for a sign of its face code. It also breathes, and moves the
/// picture nearer and farther. By itself it is a face of one picture that takes no notice of the code.
/// </summary>
public partial class FaceSpriteController
{
    /// <summary>What one layer is to show.</summary>
    public sealed class FaceAnimationInfo(string aId)
    {
        public readonly string id = aId;
        public string Animation = Idle;
        public bool IsReversed;

        /// <summary>Signs for which it stays as it is, this one included.</summary>
        public int Blocked;

        /// <summary>It has been decided for this sign.</summary>
        public bool HasModifier;

        /// <summary>It starts anew even if it is playing.</summary>
        public bool ForceEnd;
    }

    /// <summary>In place of an animation: the layer does not show.</summary>
    public const string Hidden = "hide";

    protected const string Idle = "idle";
    protected const string Base = "base", MouthLayer = "boca", EyesLayer = "ojos", BrowsLayer = "cejas";

    private const char NoLetter = 'a';

    private readonly Dictionary<string, FaceAnimationInfo> mLayers = [];
    private readonly List<FaceAnimationInfo> mLayerList = [];
    private char mLastChar = NoLetter;

    /// <summary>The direction of the mouth, where this sign names one.</summary>
    protected bool? mNextBocaIsReversed;

    protected FaceSpriteController()
    {
        InitLayers();
        CancelBlocks();
    }

    public IReadOnlyList<FaceAnimationInfo> Layers => mLayerList;

    public FaceAnimationInfo GetLayer(string aId) => mLayers[aId];

    /// <summary>A new face code begins: all moods are gone.</summary>
    public virtual void OnNewAnimationString() { }

    /// <summary>The face stops breathing, and every layer is free.</summary>
    public virtual void CancelBlocks()
    {
        StopRespiration();
        foreach (var layer in mLayerList)
            layer.Blocked = 0;
    }

    public void SetNextFace(string aFace)
    {
        mLastChar = aFace.FirstOrDefault(char.IsLetter, NoLetter);
        mNextBocaIsReversed = null;
        foreach (var layer in mLayerList)
            layer.Blocked = Math.Max(0, layer.Blocked - 1);
        ResetAllModifiers();
        SetNextFaceAnimation(aFace);
    }

    /// <summary>Runs before the constructor of a derived class, but after its fields have their values.</summary>
    protected virtual void InitLayers() => AddLayers(Base);

    protected virtual void SetNextFaceAnimation(string aFace) => SetAnimation(Base, Idle);

    /// <summary>The face begins with these, in no mood.</summary>
    protected void AddLayers(params string[] names)
    {
        foreach (var name in names)
        {
            mLayers.Add(name, new FaceAnimationInfo(name));
            mLayerList.Add(mLayers[name]);
        }
        OnNewAnimationString();
    }

    /// <summary>The first to decide for a layer wins, for this sign and as many more as it blocks.</summary>
    protected void SetAnimation(string aLayer, string aAnimation, bool aReverse = false, int aBlockFrames = 0, bool aForceEnd = false)
    {
        var layer = mLayers[aLayer];
        if (layer.HasModifier)
            return;
        layer.HasModifier = true;
        if (layer.Blocked > 0)
            return;
        (layer.Animation, layer.IsReversed, layer.ForceEnd) = (aAnimation, aReverse, aForceEnd);
        layer.Blocked = aBlockFrames + 1;
    }

    /// <summary>Wins over whatever has been decided.</summary>
    protected void Overrule(string layer, string animation, bool startsAnew = false)
    {
        ResetBlocked(layer);
        ResetModifier(layer);
        SetAnimation(layer, animation, aForceEnd: startsAnew);
    }

    /// <summary>The layer goes on with what it shows.</summary>
    protected void SetHasModifier(string aLayer) => mLayers[aLayer].HasModifier = true;

    /// <summary>Takes back <see cref="SetHasModifier"/>, but not an animation that this sign has already chosen.</summary>
    protected void ResetModifier(string aLayer) => mLayers[aLayer].HasModifier = false;

    protected void ResetBlocked(string aLayer) => mLayers[aLayer].Blocked = 0;

    protected void ResetAllModifiers()
    {
        foreach (var layer in mLayerList)
            layer.HasModifier = false;
    }

    /// <summary>What most faces understand alike: digits, breaths and the direction of the mouth.</summary>
    protected void ReadCommonMark(string face, ref int i)
    {
        switch (face[i])
        {
            case >= '0' and <= '9': SetEncuadreOrTargetEncuadre(mDefaultEncuadre, mMaxEncuadre, face, ref i); break;
            case '+': DoRespiration(mDeepBreath); break;
            case '-': DoRespiration(mLightBreath); break;
            case '>': mNextBocaIsReversed = false; break;
            case '<': mNextBocaIsReversed ??= true; break;
        }
    }

    /// <summary>The mouth for a letter, in the direction that the sign asks for. Whoever is silent breathes.</summary>
    protected TransitionStep FindMouth(MouthTable table, char letter)
    {
        if (char.IsUpper(letter))
            AutoRespiration();
        var mouth = table[letter];
        return mouth with { Reversed = mNextBocaIsReversed ?? mouth.Reversed };
    }

    protected void Speak(MouthTable table, char letter, string layer = MouthLayer)
    {
        var mouth = FindMouth(table, letter);
        SetAnimation(layer, mouth.Animation, mouth.Reversed);
    }

    /// <summary>A mark that comes again ends what it began.</summary>
    protected static T Toggled<T>(T current, T marked) where T : struct, Enum =>
        EqualityComparer<T>.Default.Equals(current, marked) ? default : marked;
}
