using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One straight run of a stream: a quad that grows with its front, under a picture that all jets scroll together.</summary>
public class LogicWaterTongueJet : LogicInGame
{
    public sealed class LogicWaterTongueJetState : LogicState
    {
        public const int Start = 2;
        public const int End = 3;
    }

    /// <summary>Tiles that the picture is long.</summary>
    public const float mTextureRepetitions = 4;

    /// <summary>Pictures a second.</summary>
    public const float mTextureSpeed = 2;

    private const float mTileHeight = TileMapElement.TileSize;

    /// <summary>Over which a stream swells out of its source.</summary>
    private const float SwellLength = 3 * mTileHeight;

    /// <summary>Between three cuts across the stream, with two corners each.</summary>
    private static readonly int[] mTriangles = [0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4];

    public static readonly TileTable<LogicWaterTongueJet> sWaterTongueJetInstances = [];
    public static ObjectPool? sWaterTongueJetPool;

    private MeshRenderer mRenderer = null!;
    private MeshRenderer mJoint = null!;
    private JetEbb mEbb = null!;
    private GraphicsSprite mSprite = null!;
    private Tile? mFiledUnder;
    private Orientation8 mOrientation;

    /// <summary>The middle of the edge where it begins.</summary>
    private Vector2 mBeginning;

    /// <summary>The first of a stream: it fades in from its source.</summary>
    private bool mIsStartJet;

    /// <summary>Its first tile is drawn by the bend of the jet before it.</summary>
    private bool mBeginsAfterBend;

    protected override string LogPrefix => "[ LOGIC WaterTongueJet ]";

    /// <summary>Half a tile in the direction of its flow.</summary>
    private Vector2 HalfStep => JetJoint.DirectionOf(mOrientation) * mTileHeight / 2;

    public static LogicWaterTongueJet? CreateNewWaterTongueJet(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWaterTongue, Tile t, float aZ)
    {
        if (sWaterTongueJetPool?.Spawn<LogicWaterTongueJet>(aPosition.ToVector2()) is not { } jet)
            return null;
        jet.InitialOrientation = aStartOrientation;
        jet.mFiledUnder = t;
        // Renderers are sorted by their own place, not by their corners.
        jet.mRenderer.Transform.Position = aPosition with { Z = aZ };
        jet.UpdateVertices(aStartOrientation, t, t, t, 0);
        return sWaterTongueJetInstances[t] = jet;
    }

    public static float GetNumActiveJets() => sWaterTongueJetInstances.Count;

    public override void Initialize()
    {
        base.Initialize();
        mRenderer = Part<MeshRenderer>("GraphicsParent/BasicGrid");
        mJoint = Part<MeshRenderer>("GraphicsParent/BasicGrid/Joint");
        mEbb = Part<JetEbb>("GraphicsParent/BasicGrid");
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mJoint.SharedMaterial = mRenderer.SharedMaterial;
        mRenderer.SharedMesh = new Mesh("Jet")
        {
            Vertices = new Vector3[6],
            TextureCoordinates = new Vector2[6],
            Colors = new Color[6],
            Triangles = mTriangles,
        };
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mIsStartJet = mBeginsAfterBend = false;
        mJoint.SharedMesh = null;
        mEbb.Stop();
    }

    public void SetTongue(LogicWaterTongue? aTongue) => mWaterTongue = aTongue;

    public void SetStartJet() => mIsStartJet = true;

    public void InitMaterial() => Scroll(0);

    /// <summary>From the beginning of one tile to a front that is on its way from the end of a second to the end of a third.</summary>
    public void UpdateVertices(Orientation8 aOrientation, Tile aInitTile, Tile aCurrentTile, Tile aNextTile, float aPercentage)
    {
        mOrientation = aOrientation;
        mBeginning = aInitTile.mCenterWorldPositon + (mBeginsAfterBend ? HalfStep : -HalfStep);
        Stretch(Vector2.Lerp(aCurrentTile.mCenterWorldPositon, aNextTile.mCenterWorldPositon, Math.Clamp(aPercentage, 0, 1)) + HalfStep);
    }

    public void EndInBend(Tile corner, Orientation8 onwards)
    {
        Stretch(corner.mCenterWorldPositon - HalfStep);
        mJoint.SharedMesh = JetJoint.Bend(Local(corner.mCenterWorldPositon), mOrientation, onwards);
    }

    public void BeginAfterBend(Tile corner)
    {
        mBeginsAfterBend = true;
        UpdateVertices(mOrientation, corner, corner, corner, 0);
    }

    public void EndInFork(Tile fork)
    {
        // Just far enough to cover the near bank of the two arms.
        Stretch(fork.mCenterWorldPositon - 0.45f * HalfStep);
        mJoint.SharedMesh = JetJoint.Fork(Local(fork.mCenterWorldPositon), mOrientation);
    }

    /// <summary>It is gone at once, but its picture takes a moment to follow.</summary>
    public void RunDry()
    {
        Disable();
        Owner.SetActive(true);
        mEbb.Begin();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicWaterTongueJetState.Start, LogicWaterTongueJetState.End);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        SetGraphicsPositionParams(-30, GraphicsZ.PERSONAJES);
        // The material is shared, so each jet moves it by its share.
        var scrolled = mRenderer.SharedMaterial?.MainTextureOffset.Y ?? 0;
        Scroll((scrolled + mTextureSpeed / Math.Max(1, GetNumActiveJets()) * Time.Delta) % 1);
        if (mSprite.IsEnabled())
            mSprite.Disable();
        return State is LogicState.Deactivated or > LogicWaterTongueJetState.End ? UnknownState() : currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.Disable(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicWaterTongueJetState.Start: mSprite.Enable(); break;
            case LogicWaterTongueJetState.End: break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        sWaterTongueJetInstances.RemoveOwn(mFiledUnder, this);
    }

    private void Scroll(float offset)
    {
        if (mRenderer.SharedMaterial is { } material)
            material.MainTextureOffset = new Vector2(0, offset);
    }

    private Vector2 Local(Vector2 place) => place - mRenderer.Transform.Position.ToVector2();

    private void Stretch(Vector2 front)
    {
        if (HalfStep == Vector2.Zero || mRenderer.SharedMesh is not { } mesh)
            return;
        var (length, flow) = (Vector2.Distance(mBeginning, front), JetJoint.DirectionOf(mOrientation));
        var isUpright = flow.X == 0;
        var toFarBank = new Vector2(isUpright ? 1 : 0, -flow.X) * mTileHeight / 2;
        for (var i = 0; i < 6; i++)
        {
            var isFarBank = i % 2 == 1;
            var way = (i / 2) switch { 0 => 0, 1 => Math.Min(length, SwellLength), _ => length };
            mesh.Vertices[i] = Local(mBeginning + flow * way + (isFarBank ? toFarBank : -toFarBank)).ToVector3();
            mesh.TextureCoordinates[i] = new Vector2(isFarBank ? 1 : 0, (isUpright ? length - way : -way) / (mTileHeight * mTextureRepetitions));
            mesh.Colors[i] = Color.White with { A = mIsStartJet ? Math.Min(1, way / SwellLength) : 1 };
        }
        mesh.RecalculateBounds();
    }
}
