using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What all doors share, whatever their states: a way to be blocked, two sides, a collider, water.</summary>
public partial class LogicDoorBase : LogicConnectable
{
    /// <summary>Opened to space: the edges of the fan in which things fly off. One alone is its middle.</summary>
    public Node? OutOfShipDirection1, OutOfShipDirection2;

    /// <summary>Whoever stands within this of its middle keeps it open.</summary>
    public float mBlockDoorRadium = 87;

    /// <summary>Hunters may wait on the left or below.</summary>
    public bool mIsFuraxWaitableDoorLeftDown = true;

    /// <summary>Hunters may wait on the right or above.</summary>
    public bool mIsFuraxWaitableDoorRightUp = true;

    public bool mIgnoreFuraxBlockers;
    public readonly List<LogicTerminal> mConnectedTerminals = [];

    protected int mIsBlockedForClose;

    /// <summary>Keeps taps from sending the intern into the shut door.</summary>
    protected HudElementWalkClickBlocker? mDoorHudClickBlocker;
    private int mIsBlockedForOpen;
    private Collider? mCollider;

    /// <summary>It stands in a wall that runs from top to bottom, and is seen edge on.</summary>
    protected bool IsSideways => IsSide(InitialOrientation);

    protected virtual bool NeedsWalls => true;

    public override void Initialize()
    {
        base.Initialize();
        mCollider = OptionalPart<Collider>("PhysicsParent");
        mDoorHudClickBlocker = OptionalPart<HudElementWalkClickBlocker>("GraphicsParent/GraphicsScaler/HudElementDoorCenterClickBlocker");
        FindSprites();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        var (one, other) = IsSideways ? (Orientation8.Up, Orientation8.Down) : (Orientation8.Left, Orientation8.Right);
        var where = IsSideways ? "above and below" : "left and right of";
        if (NeedsWalls && (IsGap(one) || IsGap(other)))
            ContentProblems.Add(Owner, $"a door that faces {InitialOrientation} needs walls {where} it");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (mDoorHudClickBlocker is not { } blocker)
            return;
        blocker.Transform.LocalPosition = Vector3.Zero;
        blocker.RecalculateInitialTransforms();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mLastAnimation = "";
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        FillConnectedTerminals();
        mIsBlockedForOpen = mIsBlockedForClose = 0;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, mPhysicsParent);
        ForgetAnimation();
    }

    // Doors look the same in the infrared view.
    public override void OnInfraredEnabled() { }

    public override void OnInfraredDisabled() { }

    public virtual bool IsOpen() => false;

    public virtual bool IsClosed() => false;

    public virtual bool IsOpenOrOpening() => false;

    public virtual bool IsClosedOrClosing() => false;

    public virtual bool IsOpening() => IsOpenOrOpeningBase();

    public virtual bool IsClosing() => false;

    // What the door really is. An energy door tells walkers that it is open, and water the truth.
    public virtual bool IsOpenBase() => IsOpen();

    public virtual bool IsClosedBase() => IsClosed();

    public virtual bool IsOpenOrOpeningBase() => IsOpenOrOpening();

    public virtual bool IsClosedOrClosingBase() => IsClosedOrClosing();

    public virtual bool IsCrashedOrDestroyed() => false;

    public virtual bool IsEnergyDoor() => false;

    /// <summary>Each who blocks has to let go again.</summary>
    public void SetBlockedForOpen(bool aIsBlockedForOpen) =>
        mIsBlockedForOpen = Math.Max(0, mIsBlockedForOpen + (aIsBlockedForOpen ? 1 : -1));

    public void SetBlockedForClose(bool aIsBlockedForClose) =>
        mIsBlockedForClose = Math.Max(0, mIsBlockedForClose + (aIsBlockedForClose ? 1 : -1));

    public bool CharacterIsBlockingClosedDoor() => mIsBlockedForOpen > 0;

    /// <summary>A door never crushes anybody.</summary>
    public virtual bool CharacterIsBlockingOpenDoor()
    {
        var tile = GetCurrentTile();
        if (mIsBlockedForClose > 0 || LogicParvus.sTilesBug.Has(tile) || LogicFurax.sTilesFuraxGoingTo.Has(tile) ||
            (tile is not null && LogicBestiola.sTilesOccupiedByTongue.ContainsKey(tile)) || LogicAraneaUtils.sAraneaWebInstances.Has(tile))
            return true;
        // Nothing touches who has got out, but his last step may lead through here.
        if (mGameManager.mIsLeavingLevel && mGameManager.mVavove != null && mGameManager.mVavove.GetCurrentTile() == tile)
            return true;
        return mGameManager.CheckSphere(
            tile, mPhysicsParent.Position, mBlockDoorRadium, mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVavove);
    }

    public void SetCanWaitLeftDown() => SetWaitable(ref mIsFuraxWaitableDoorLeftDown, true);

    public void SetCannotWaitLeftDown() => SetWaitable(ref mIsFuraxWaitableDoorLeftDown, false);

    public void SetCanWaitRightUp() => SetWaitable(ref mIsFuraxWaitableDoorRightUp, true);

    public void SetCannotWaitRightUp() => SetWaitable(ref mIsFuraxWaitableDoorRightUp, false);

    /// <summary>Where a hunter waits on the right or above; none where it may not.</summary>
    public Tile? GetFirstDoorPosition() =>
        mIsFuraxWaitableDoorRightUp ? Neighbour(IsSideways ? Orientation8.Right : Orientation8.Up) : null;

    /// <summary>The same on the left or below.</summary>
    public Tile? GetSecondDoorPosition() =>
        mIsFuraxWaitableDoorLeftDown ? Neighbour(IsSideways ? Orientation8.Left : Orientation8.Down) : null;

    public void RemoveFuraxBlocker()
    {
        if (GetCurrentTile() is { } tile)
            LogicFurax.RemoveExcludedTileForAllFurax(tile, true);
    }

    public bool IsSameLayerMask(int aLayerMask) => mPhysicsComponent is { } physics && (aLayerMask & 1 << physics.Owner.Layer) != 0;

    /// <summary>Makes it an obstacle of that size for one look, until <see cref="RestoreCollider"/>.</summary>
    public void TempEnableCollider(Vector2 lTempSize, out bool lWasEnabled, out Vector3 lLastSize)
    {
        lWasEnabled = mCollider is { Enabled: true };
        lLastSize = mPhysicsMainWrapper?.GetBoxSize() ?? Vector3.Zero;
        RestoreCollider(true, new Vector3(lTempSize, lLastSize.Z));
    }

    public void RestoreCollider(bool lWasEnabled, Vector3 lLastSize)
    {
        SetSolid(lWasEnabled);
        mPhysicsMainWrapper?.SetBoxSize(lLastSize);
    }

    public List<LogicTerminal> GetConnectedTerminals() => mConnectedTerminals;

    /// <summary>The way water would run through it: away from its one flooded side.</summary>
    public Orientation8 GetWaterDirection() => GetReverseOrientation(GetReverseWaterDirection());

    public Orientation8 GetReverseWaterDirection() =>
        (IsFlooded(Orientation8.Up), IsFlooded(Orientation8.Down), IsFlooded(Orientation8.Right), IsFlooded(Orientation8.Left)) switch
        {
            (true, false, false, false) => Orientation8.Up,
            (false, true, false, false) => Orientation8.Down,
            (false, false, true, false) => Orientation8.Right,
            (false, false, false, true) => Orientation8.Left,
            _ => Orientation8.Default,
        };

    public override void OnInsideWater() => LogicWater.GetWaterInTile(GetCurrentTile())?.OnMyDoorIsInsideWater();

    public override void OnOutsideWater() => LogicWater.GetWaterInTile(GetCurrentTile())?.OnMyDoorIsOutsideWater();

    protected static bool IsSide(Orientation8 orientation) => orientation is Orientation8.Right or Orientation8.Left;

    protected Tile? Neighbour(Orientation8 side) => mTilemapModule.GetTile(GetCurrentTile(), side);

    protected bool IsFlooded(Orientation8 side) => Neighbour(side)?.IsFlooded(true) == true;

    protected void SetSolid(bool isSolid) => mCollider?.Enabled = isSolid;

    protected void SetTilesClicable(bool areClicable) => mDoorHudClickBlocker?.SetTilesClicable(areClicable);

    protected void NotifyDoorChange(bool isOpen, bool isForced)
    {
        if (GetCurrentTile() is { } tile)
            mGameManager.NotifyDoorChange(tile, isOpen, mType, isForced);
    }

    protected void FillConnectedTerminals()
    {
        mConnectedTerminals.Clear();
        foreach (var member in mConnectedTo)
        {
            if (member is LogicTerminal { mType: InGameType.Terminal } terminal)
                mConnectedTerminals.Add(terminal);
        }
    }

    /// <summary>One could walk round the door on that side. Doors may stand side by side.</summary>
    private bool IsGap(Orientation8 side) =>
        mTilemapModule.GetTile(mTilemapModule.GetTile(mInitialPosition), side) is { } tile && tile.IsWalkable() &&
        !World.FindAll<LogicDoorBase>().Exists(door => mTilemapModule.GetTile(door.GetPosition().ToVector2()) == tile);

    private void SetWaitable(ref bool side, bool isWaitable)
    {
        if (side == isWaitable)
            return;
        side = isWaitable;
        mGameManager.NotifyAllFuraxDoorWaitsHaveChangedThisFrame(this);
    }
}
