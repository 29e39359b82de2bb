namespace NightShift.Game;

/// <summary>
/// Decides what each layer of a talking face shows for a sign of its face code. It also breathes, and moves the
/// picture nearer and farther.
/// </summary>
public abstract class FaceSpriteController
{
    /// <summary>What one layer is to show.</summary>
    public sealed class FaceAnimationInfo(string aId)
    {
        public readonly string id = aId;
        public string Animation = "idle";
        public bool IsReversed;

        /// <summary>Signs for which it stays as it is.</summary>
        public int Blocked;

        /// <summary>It has been decided for this sign.</summary>
        public bool HasModifier;

    }

    private const char NoLetter = 'a';

    private readonly List<FaceAnimationInfo> mLayerList = [];
    private float mRespirationPerc;
    private bool mGoingUp = true;
    private bool mDoingRespiration;
    private float mRespirationSpeed = 0.5f;
    private float mRespirationAmount;
    private float mTargetEncuadre = 1;
    private float mEncuadreSpeed;
    private float mLastEncuadreToCheck;
    private int mCurrentInterference;
    private char mLastChar = NoLetter;

    protected FaceSpriteController(float aRespirationMax, params string[] aLayers)
    {
        mRespirationMax = aRespirationMax;
        foreach (var layer in aLayers)
            mLayerList.Add(new FaceAnimationInfo(layer));
    }

    /// <summary>How far a breath lifts the face, as a part of its height.</summary>
    protected float mRespirationMax { get; }

    /// <summary>1 shows the whole face, more comes nearer.</summary>
    public float mCurrentEncuadre { get; private set; } = 1;

    /// <summary>A new face code begins: all moods are gone.</summary>
    public virtual void OnNewAnimationString() { }

    public virtual void SetDefaultEncuadre() => SetEncuadreAmount(1);

    protected abstract void SetNextFaceAnimation(string aFace);

    public void SetNextFace(string aFace)
    {
        mLastChar = NoLetter;
        foreach (var character in aFace)
        {
            if (!char.IsLetter(character))
                continue;
            mLastChar = character;
            break;
        }
        foreach (var layer in mLayerList)
        {
            layer.Blocked = Math.Max(0, layer.Blocked - 1);
            layer.HasModifier = false;
        }
        SetNextFaceAnimation(aFace);
    }

    /// <summary>The first to decide for a layer wins, until the next sign.</summary>
    protected void SetAnimation(string aLayer, string aAnimation, bool aReverse = false)
    {
        var layer = GetLayer(aLayer);
        if (layer.HasModifier)
            return;
        layer.HasModifier = true;
        if (layer.Blocked > 0)
            return;
        layer.Animation = aAnimation;
        layer.IsReversed = aReverse;
    }

    /// <summary>The layer goes on with what it shows.</summary>
    protected void SetHasModifier(string aLayer) => GetLayer(aLayer).HasModifier = true;

    protected void ResetModifier(string aLayer) => GetLayer(aLayer).HasModifier = false;

    public FaceAnimationInfo GetLayer(string aId)
    {
        foreach (var layer in mLayerList)
        {
            if (layer.id == aId)
                return layer;
        }
        throw new ArgumentException($"a face has no layer '{aId}'");
    }

    /// <summary>The face stops breathing, and every layer is free.</summary>
    public void CancelBlocks()
    {
        mGoingUp = true;
        mDoingRespiration = false;
        mRespirationPerc = 0;
        foreach (var layer in mLayerList)
            layer.Blocked = 0;
    }

    /// <summary>Part of the height by which the face stands lower than at the top of a breath.</summary>
    public float GetRespirationPerc() =>
        mRespirationMax - mRespirationAmount * (mRespirationPerc + mRespirationPerc * mRespirationPerc) * 0.5f;

    /// <summary>A breath, as a part of the deepest one.</summary>
    protected void DoRespiration(float aSpeed, float aDepth)
    {
        mRespirationSpeed = aSpeed;
        mRespirationAmount = aDepth * mRespirationMax;
        mDoingRespiration = mGoingUp = true;
    }

    /// <summary>Whoever is silent breathes.</summary>
    protected void AutoRespiration()
    {
        if (!mDoingRespiration)
            DoRespiration(0.4f, 0.5f);
    }

    public void UpdateRespirationAndEncuadre(float aDeltaTime)
    {
        if (!mDoingRespiration)
            mRespirationPerc = 0;
        else if (mGoingUp)
        {
            mRespirationPerc = MathF.Min(1, mRespirationPerc + mRespirationSpeed * aDeltaTime);
            mGoingUp = mRespirationPerc < 1;
        }
        else
        {
            mRespirationPerc = MathF.Max(0, mRespirationPerc - mRespirationSpeed * aDeltaTime);
            mDoingRespiration = mRespirationPerc > 0;
            mGoingUp = !mDoingRespiration;
        }
        var step = mEncuadreSpeed * aDeltaTime;
        mCurrentEncuadre = Math.Clamp(mTargetEncuadre, mCurrentEncuadre - step, mCurrentEncuadre + step);
    }

    /// <summary>One digit jumps to a size between the two; a second one glides there, the larger the faster.</summary>
    protected void SetEncuadreOrTargetEncuadre(float aMin, float aMax, string aFace, ref int i)
    {
        var amount = aMin + (aMax - aMin) * (aFace[i] - '1') * 0.125f;
        if (i + 1 >= aFace.Length || !char.IsAsciiDigit(aFace[i + 1]))
        {
            SetEncuadreAmount(amount);
            return;
        }
        var speed = aFace[++i] - '0';
        mTargetEncuadre = amount;
        mEncuadreSpeed = speed * speed * 0.01f;
    }

    protected void SetEncuadreAmount(float aAmount) => mCurrentEncuadre = mTargetEncuadre = aAmount;

    /// <summary>A jump of the picture disturbs the transmission.</summary>
    public void UpdateHasToDoInterferences()
    {
        if (Engine.Maths.Approximately(mCurrentEncuadre, mTargetEncuadre) && MathF.Abs(mCurrentEncuadre - mLastEncuadreToCheck) > 0.01f)
            mCurrentInterference = GetInterferenceNumber();
        mLastEncuadreToCheck = mCurrentEncuadre;
    }

    /// <summary>From 1 to 8, or -1 for none.</summary>
    public int HasToDoInterference() => mCurrentInterference;

    public int GetInterferenceNumber() => (mLastChar & 7) + 1;

    public void CancelInterferences() => mCurrentInterference = -1;
}
