using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Three clouds that circle one another. The smallest has a depth of its own, so that the swarm surrounds whom it sits on.
public partial class LogicParvus
{
    private const float NormalSize = 166, DispersedSize = 280;
    private const float NormalOffset = 40, RaisedOffset = 130;

    /// <summary>How far in front of its place it is sorted in: as a rule, on the intern, and the cloud behind.</summary>
    private const float Correction = -80, RidingCorrection = -110, UnderCorrection = -50;

    /// <summary>Units a second.</summary>
    private const float RadiusSpeed = 300, SizeSpeed = 250, OffsetSpeed = 90;

    private static readonly (string Path, float Size, int Turn, float InfraredDepth)[] sClouds =
    [
        ("GraphicsParent/GraphicsScaler/Sprite1", 1.3f, 1, -2.013f),
        ("GraphicsParent/GraphicsScaler/Sprite2", 1, -1, -2.014f),
        ("GraphicsParentUnder/GraphicsScaler/Sprite3", 0.7f, 1, -2.015f),
    ];

    /// <summary>The radius that the clouds start with.</summary>
    public float mMaxRadium = 50;

    private readonly float[] mAngles = new float[sClouds.Length];
    private GraphicsSprite[] mSprites = [];
    private GraphicsTileSync mSpriteUnderGraphicsTileSync = null!;
    private float mTargetSize, mCurrentSize;
    private float mTargetOffset, mCurrentOffset;
    private float mTargetRadium, mCurrentRadium;

    /// <summary>None until the first choice after a reset.</summary>
    private bool? mRadiumIsNormal;

    private bool IsFrenzied => State is LogicParvusState.Attack or LogicParvusState.VavoveKilledByBugs or LogicParvusState.AttackVermis;

    public override void OnInfraredEnabled() => ChangeLight(GraphicsZ.PERSONAJES_INFRAROJOS, isInfrared: true);

    public override void OnInfraredDisabled() => ChangeLight(
        IsMeal(State) || State == LogicParvusState.Disperse ? GraphicsZ.EFECTOS_INTERIOR_0 : GraphicsZ.PERSONAJES, isInfrared: false);

    public override void UpdateTileSyncComponents()
    {
        base.UpdateTileSyncComponents();
        BringUnderCloudAlong();
    }

    /// <summary>Out in space there are no rows to be sorted by.</summary>
    public override void CheckVoidMoveToPosition()
    {
        if (mKillByVoid)
            mSpriteUnderGraphicsTileSync.PositionType = GraphicsZ.EFECTOS_OVER_THE_TOP_0;
    }

    private static bool IsMeal(int state) =>
        state is LogicParvusState.Attack or LogicParvusState.AttackVermis or LogicParvusState.AttackSagitta;

    private static float Approach(float value, float goal, float speed) =>
        value + Math.Clamp(goal - value, -speed * Time.Delta, speed * Time.Delta);

    private void InitializeLooks()
    {
        mSprites = [.. sClouds.Select(cloud => Part<GraphicsSprite>(cloud.Path))];
        mSpriteUnderGraphicsTileSync = Part<GraphicsTileSync>("GraphicsParentUnder");
        mSpriteUnderGraphicsTileSync.Initialize();
    }

    private void ResetLooks()
    {
        for (var i = 0; i < mAngles.Length; i++)
            mAngles[i] = Dice.Value * 360;
        mCurrentRadium = mTargetRadium = mMaxRadium;
        mRadiumIsNormal = null;
        mTargetOffset = NormalOffset;
    }

    private void RestoreLook(int entered)
    {
        (mTargetSize, mTargetOffset) = (NormalSize, NormalOffset);
        // A scattered swarm stays above the walls until it has shrunk.
        if (entered != LogicState.Deactivated && (State != LogicParvusState.Disperse || mGameManager.IsInfraredActive()))
            PlaceOn(GraphicsZ.PERSONAJES, Correction, UnderCorrection);
    }

    private void StartFrenzy()
    {
        SetNextMaxRadiumKill();
        TurnExcited();
    }

    private void SetNextMaxRadiumNormal() => ChooseRadius(isNormal: true);

    private void SetNextMaxRadiumKill() => ChooseRadius(isNormal: false);

    private void ChooseRadius(bool isNormal)
    {
        if (mRadiumIsNormal != isNormal)
            mTargetRadium = (isNormal ? 10 : 30) + 20 * Dice.Value;
        mRadiumIsNormal = isNormal;
    }

    /// <summary>Infrared has a layer of its own for all that is warm.</summary>
    private void PlaceOn(GraphicsZ layer, float correction, float underCorrection)
    {
        layer = mGameManager.IsInfraredActive() ? GraphicsZ.PERSONAJES_INFRAROJOS : layer;
        SetLayers(layer, correction, layer, underCorrection);
    }

    private void PlaceOverSkull()
    {
        if (mAraneaSkull != null)
            SetLayers(GraphicsZ.EFECTOS_OVER_THE_TOP_1, Correction, GraphicsZ.EFECTOS_OVER_THE_TOP_0, Correction);
    }

    private void SetLayers(GraphicsZ layer, float correction, GraphicsZ underLayer, float underCorrection)
    {
        SetGraphicsPositionParams(correction, layer);
        mSpriteUnderGraphicsTileSync.BasePositionCorrectionGraphics = underCorrection;
        mSpriteUnderGraphicsTileSync.PositionType = underLayer;
        BringUnderCloudAlong();
    }

    private void ChangeLight(GraphicsZ layer, bool isInfrared)
    {
        SetLayers(layer, GetGraphicsPositionParamsBaseCorrection(), layer, mSpriteUnderGraphicsTileSync.BasePositionCorrectionGraphics);
        for (var i = 0; i < mSprites.Length; i++)
        {
            var cloud = mSprites[i].Transform;
            cloud.LocalPosition = cloud.LocalPosition with { Z = isInfrared ? sClouds[i].InfraredDepth : 0 };
        }
    }

    private void BringUnderCloudAlong()
    {
        var under = mSpriteUnderGraphicsTileSync.Transform;
        under.LocalPosition = mGraphicsParent.LocalPosition with { Z = under.LocalPosition.Z };
        mSpriteUnderGraphicsTileSync.UpdateGraphicsSync();
    }

    private void UpdateGraphics()
    {
        var (radius, size, offset) = (mCurrentRadium, mCurrentSize, mCurrentOffset);
        mCurrentRadium = Approach(radius, mTargetRadium, RadiusSpeed);
        mCurrentSize = Approach(size, mTargetSize, SizeSpeed);
        var tremble = IsFrenzied ? (float)Math.Sin(100 + 120 * Time.SinceStart) : 0;
        mCurrentOffset = Approach(offset, mTargetOffset + tremble, OffsetSpeed);
        var hasShrunk = (mCurrentRadium < radius && Maths.Approximately(mCurrentRadium, mTargetRadium))
            || (mCurrentSize < size && Maths.Approximately(mCurrentSize, mTargetSize));
        if (hasShrunk && IsInIdle() && GetGraphicsPositionParamsZ() != GraphicsZ.PERSONAJES)
            PlaceOn(GraphicsZ.PERSONAJES, Correction, UnderCorrection);
        Orbit();
        if (mCurrentSize != size || mCurrentOffset != offset)
            ApplySizeAndOffset();
    }

    private void Orbit()
    {
        for (var i = 0; i < mSprites.Length; i++)
        {
            // Radians, wrapped at 360 all the same: now and then a cloud jumps, as insects do.
            var angle = mAngles[i] + sClouds[i].Turn * ((IsFrenzied ? 12 : 2) + 2 * Dice.Value) * Time.Delta;
            mAngles[i] = angle += angle > 360 ? -360 : angle < 0 ? 360 : 0;
            var cloud = mSprites[i].Transform;
            cloud.LocalPosition = new Vector3(mCurrentRadium * MathF.Cos(angle), mCurrentRadium * MathF.Sin(angle), cloud.LocalPosition.Z);
        }
        BringUnderCloudAlong();
    }

    private void ForceSizeAndOffset()
    {
        (mCurrentSize, mCurrentOffset) = (mTargetSize, mTargetOffset);
        ApplySizeAndOffset();
    }

    private void ApplySizeAndOffset()
    {
        for (var i = 0; i < mSprites.Length; i++)
        {
            mSprites[i].SetSize(new Vector2(mCurrentSize * sClouds[i].Size));
            mSprites[i].SetOffset(new Vector3(0, mCurrentOffset, 0));
            mSprites[i].ForceUpdateOffset();
        }
    }

    private bool Shows(string animation) => mSprites[0].mLastAnimation == animation;

    private void SetAnimation(string animation) => SetAnimation(animation, keepsFrames: false);

    private void SitOnIntern() => SetAnimation("OverVavove", keepsFrames: Shows("Idle"));

    /// <summary>Each cloud at a pace and a frame of its own.</summary>
    private void SetAnimation(string animation, bool keepsFrames)
    {
        if (Shows(animation))
            return;
        var (least, seconds) = animation switch
        {
            "IdleExcited" or "AttackExcited" => (0.8f, 0.73f),
            "Disperse" => (0.4f, 0.66f),
            _ => (0.8f, 0.66f),
        };
        foreach (var sprite in mSprites)
        {
            var frame = sprite.GetCurrentFrame();
            sprite.SetAnimationTime(animation, (least + 0.4f * Dice.Value) * seconds);
            sprite.SetAnimation(animation);
            if (keepsFrames)
                sprite.SetCurrentFrame(frame);
            else
                sprite.SetRandomFrame();
        }
    }
}
