/*
 * Lets a heap of debris fall and closes the tiles under it. Activate plays the fall and
 * ForceActivate skips it; both end in the End state, which lasts until Deactivate. DoActiveActions
 * bars the tiles and remembers their options in mCovered, and DoDeactiveActions gives them back on
 * entering Deactivated.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Debris that a script lets fall. It hurts nobody, but bars its tiles until the next reset.</summary>
public class LogicFallingParts : LogicInGame
{
    public sealed class LogicFallingPartsState : LogicState
    {
        /// <summary>Falling.</summary>
        public const int Start = 3;

        /// <summary>Lying there.</summary>
        public const int End = 4;
    }

    /// <summary>Their tiles are barred with its own.</summary>
    public Node[] mExtraTilesToDeactivate = [];

    /// <summary>The tiles that it has barred, and what they were before.</summary>
    private readonly List<(Tile Tile, SpecialTileOptions Before)> mCovered = [];
    private GraphicsSprite mSprite = null!;
    private Renderer mRenderer = null!;
    private Collider? mCollider;
    private AudioComponent? mFxFall;
    /// <summary>
    /// Remembers that the heap is down while the state passes through Idle: UpdateState then goes
    /// on to End instead of Deactivated.
    /// </summary>
    private bool isActive;

    protected override string LogPrefix => "[ LOGIC FALLING PARTS ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mRenderer = Part<AtlasSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mCollider = OptionalPart<Collider>("PhysicsParent");
        mFxFall = FindSound("FxFall");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Deactivate();
    }

    // The reset has switched it on again, with picture and collider.
    public override void PostResetLevel()
    {
        base.PostResetLevel();
        Deactivate();
    }

    public void Activate()
    {
        Enable();
        SetNewState(To(LogicFallingPartsState.Start));
        mFxFall?.Play();
    }

    /// <summary>It is down at once.</summary>
    public void ForceActivate()
    {
        Enable();
        SetNewState(To(LogicFallingPartsState.End));
    }

    public void Deactivate()
    {
        Disable();
        isActive = false;
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicFallingPartsState.Start, LogicFallingPartsState.End);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => isActive ? To(LogicFallingPartsState.End) : Deactivated,
        LogicFallingPartsState.Start => mSprite.IsAnimationDone() ? To(LogicFallingPartsState.End) : currentState,
        LogicState.Deactivated or LogicFallingPartsState.End => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: break;
            case LogicState.Deactivated: DoDeactiveActions(); break;
            case LogicFallingPartsState.Start: DoActiveActions(false); break;
            case LogicFallingPartsState.End: DoActiveActions(true); break;
            default: UnknownState(newState); break;
        }
    }

    private void DoActiveActions(bool isForced)
    {
        // Runs twice for a normal fall, on entering Start and again on entering End, so each step
        // here must bear repeating.
        mRenderer.Enabled = true;
        var animation = isForced ? "End" : "Start";
        // Heaps in a column would all look the same.
        if (GetCurrentTile()?.mPosY % 2 == 0)
            mSprite.SetAnimation(animation, Orientation8.Left);
        else
            mSprite.SetAnimation(animation);
        Cover(GetCurrentTile());
        foreach (var node in mExtraTilesToDeactivate)
            Cover(node == null ? null : node.GetCurrentTile());
        SetSolid(true);
        isActive = true;
    }

    private void Cover(Tile? tile)
    {
        // A tile that is already barred is not noted. That keeps the second pass at End from
        // storing the barred value as the former one, and leaves tiles barred by something else as
        // they were after the reset.
        if (tile is null || tile.GetSpecialTileOptions() == SpecialTileOptions.NotWalkableNotClickable)
            return;
        mCovered.Add((tile, tile.GetSpecialTileOptions()));
        // Noted first and changed afterwards, since the old options could not be read any more.
        tile.SetSpecialTileOptionsKeepingWater(SpecialTileOptions.NotWalkableNotClickable);
    }

    private void DoDeactiveActions()
    {
        mRenderer.Enabled = false;
        foreach (var (tile, before) in mCovered)
            tile.SetSpecialTileOptionsKeepingWater(before);
        // Emptied after the tiles are restored, so a later Deactivated does not write old options
        // over newer ones.
        mCovered.Clear();
        SetSolid(false);
    }

    private void SetSolid(bool isSolid)
    {
        // The collider is optional; without one only the tiles bar the way.
        if (mCollider != null)
            mCollider.Enabled = isSolid;
    }
}
