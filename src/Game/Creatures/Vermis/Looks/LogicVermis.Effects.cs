using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Clouds, teeth, eyes and goo: their sizes and times for all pieces, and the head's own.
public partial class LogicVermis
{
    private static readonly Vector2 sVoidGooOffset = new(0, 88);

    /// <summary>Factor for the blobs that a change of mood throws off.</summary>
    public float mTransformBabasSize = 1;

    private float mTransformAnimationTime;
    private float mUnTransformAnimationTime;

    public void CalculateTransformAnimationTimes() => mTransformAnimationTime = mUnTransformAnimationTime = 380 / mSpeed * 0.4583333f;

    public float GetTransformAnimationTime() => mTransformAnimationTime;

    public float GetUnTransformAnimationTime() => mUnTransformAnimationTime;

    public float GetDienteAnimationTime() => Dice.Range(0.5f, 0.8f) * (mIsGiantVermis ? 1.5f : 1);

    /// <summary>The wait for the next tooth or eye.</summary>
    public static void InitTime(ref float rTime) => rTime = Dice.Range(0.5f, 1.7f);

    public static Orientation8 GetRandomOrientationForTransformSprite() => Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right;

    public static Vector2 GetTransformSpriteRandomSize() => Vary(new(252, 279), new(25, 27));

    public static Vector2 GetDienteRandomSize() => Vary(new(53, 74), new(10.6f, 14.8f));

    public static Vector2 GetDienteHRandomSize() => Vary(new(74, 53), new(14.8f, 10.6f)) * 0.8f;

    public static Vector2 GetOjoHRandomSize() => Vary(new(34, 26), new(6, 4));

    public static Vector2 GetOjoVRandomSize() => Vary(new(26, 34), new(4, 6));

    private static Vector2 Vary(Vector2 size, Vector2 range) => size + range * (0.5f - Dice.Value);

    /// <summary>A number around 0, in a range of that width.</summary>
    internal static float Scatter(float range) => (0.5f - Dice.Value) * range;

    public void ShowTransformSpriteIfNeeded()
    {
        if (mPiece.ShowCloud(this))
            UpdateTransformForTransformSprite();
    }

    private void ShowTransformSprites()
    {
        ShowTransformSpriteIfNeeded();
        foreach (var tail in mVermisTails)
            tail.ShowTransformSpriteIfNeeded();
    }

    private void UpdateTransformSprite()
    {
        if (!WormPiece.HasEnded(mPiece.Cloud))
            return;
        mPiece.Cloud.Disable();
        if (mTransformState != TransformState.Transformed)
            return;
        if (!mPiece.mDoingDienteAnimation)
            mPiece.RestartTeethTimers();
        mPiece.mDoingDienteAnimation = true;
    }

    /// <summary>One frame of a tooth that comes and goes on top of the head.</summary>
    public void UpdateDienteSprite(GraphicsSprite aSprite, ref float rTime, bool aIsFloorDiente)
    {
        if (aIsFloorDiente)
            return;
        if (mPiece.IsToothDue(aSprite, ref rTime) && !mIsFinalBoss)
            ShowDienteSprite(aSprite);
        if (!aSprite.IsEnabled())
            rTime -= Time.Delta;
    }

    public void ShowDienteSprite(GraphicsSprite aSprite) => WormPiece.ShowEffect(
        aSprite, "Diente", GetDienteAnimationTime(), GetDienteRandomSize(), new Vector2(Scatter(35), 72 + Scatter(3)));

    public void CreateBabaForTransform() => mPiece.Drool(mTransformBabasSize * Dice.Range(1, 1.5f));

    public void CreateBabaForTransformTail(int i) => mVermisTails[i].Piece.Drool(mTransformBabasSize * Dice.Range(0.5f, 1.5f));

    public void CreateBigBabasForTransform()
    {
        if (!IsOutOfSight(this))
            CreateBabaForTransform();
        for (var i = 0; i < mVermisTails.Count; i++)
        {
            if (!IsOutOfSight(mVermisTails[i]))
                CreateBabaForTransformTail(i);
        }
    }

    private static bool IsOutOfSight(LogicInGame piece) =>
        piece.GetCurrentTile()?.GetSpecialTileOptions()
            is SpecialTileOptions.VentilationTile or SpecialTileOptions.WalkableNotClickable;

    /// <summary>The trail of an angry worm.</summary>
    public void CreateFloorBaba() => LogicBabas.CreateNewBaba(OwnTail.GetFloorGraphicsWorldPosition())?.SetAsFuraxFloorBabas();

    public void SetVoidAnimation()
    {
        ForceVoidTransformIfNeeded();
        Next.SetVoid();
        SetNextAnimation(0);
    }

    /// <summary>It comes apart behind clouds and goo.</summary>
    public void ForceVoidTransformIfNeeded()
    {
        mPiece.Gush(sVoidGooOffset, 1.5f);
        if (State == LogicVermisState.InsideVoid || mTransformState is TransformState.Transform or TransformState.UnTransform)
            return;
        var wasAngry = mTransformState == TransformState.Transformed;
        mTransformState = wasAngry ? TransformState.UnTransform : TransformState.Transform;
        ShowTransformSprites();
        CreateBabaForTransform();
        for (var i = 0; i < mVermisTails.Count; i++)
        {
            CreateBabaForTransformTail(i);
            if (wasAngry)
                mVermisTails[i].Piece.Gush(sVoidGooOffset, 1.5f);
        }
    }
}
