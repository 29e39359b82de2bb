/*
 * Finds and places the thrower's sprites, button and nozzle, and decides what the nozzle shows.
 * PlaceParts must run first, because the other methods use the parts it finds and the tile it
 * notes for the first flame. Entering a state or changing the length switches the jet on, but
 * LateUpdateComponent has the last word in a frame: without a living flame on that tile the jet
 * goes off, and bubbles rise if the tile ahead is flooded. A short countdown, run by UpdateLine,
 * can bring the jet's open animation back.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The burner, its button, and what comes out of its nozzle: a jet, or bubbles.
public partial class LogicFlameThrower
{
    /// <summary>So many rise from it under water.</summary>
    public const int BubbleCount = 20;

    /// <summary>Where its parts lie for one facing, all measured from a corner of its tile.</summary>
    private sealed record Placement(Vector2 Corner, Vector2 Node, Vector2 Body, Vector3 Jet, float JetAngle, Vector2 Bubbles);

    private static readonly Placement sUp =
        new(new(-80, -80), new(88, 222), new(90, 60), new(84, 274, 0.002f), 0, new(90, 200));
    private static readonly Placement sRight =
        new(new(-80, 80), new(222, -88), new(0, -45), new(27, 262, 0.002f), 270, new(250, -150));
    private static readonly Placement sDown =
        new(new(80, 80), new(-88, -222), new(-75, 20), new(77, 200, -0.002f), 180, new(-70, -250));
    private static readonly Placement sLeft =
        new(new(80, 80), new(-222, -88), new(0, -45), new(-42, 260, 0.002f), 90, new(-250, -150));

    /// <summary>Its button is no farther away than this.</summary>
    public float mButtonReach = float.MaxValue;

    /// <summary>Facing sideways, its bubbles rise from so much higher up, where its nozzle is drawn.</summary>
    public float mSideBubbleLift;

    /// <summary>Its child "HudElement", unless the scene names another.</summary>
    public HudElementConnectableButton? mHudElement;

    /// <summary>
    /// A slot stays taken until EndBubbles or ResetNozzle empties it, so one spell under water
    /// makes no more bubbles than there are slots.
    /// </summary>
    private readonly LogicWaterBubble?[] mUnderwaterBubbles = new LogicWaterBubble?[BubbleCount];
    private WallBody mBody = null!;
    private GraphicsSprite mSpriteFlame = null!;
    /// <summary>
    /// Taken once in PlaceParts and not looked up again, so it stays the tile that lay before the
    /// nozzle at that time.
    /// </summary>
    private Tile? mTileToCheckFlameIdle;

    /// <summary>Seconds until the jet shows again; below 0 when it is not waited for.</summary>
    private float mTimeToSetNormalAnimationAgain = -1;

    /// <summary>None for a facing aslant: that leaves all as the scene has it.</summary>
    private Placement? Places => InitialOrientation switch
    {
        Orientation8.Up => sUp,
        Orientation8.Right => sRight,
        Orientation8.Down => sDown,
        Orientation8.Left => sLeft,
        _ => null,
    };

    public override HudElementConnectableButton? GetHudElement() => mHudElement;

    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (mManualHudPosition)
            return;
        // Upward diagonals share the place for Up; the downward ones fall through to the place for
        // Down.
        var place = InitialOrientation switch
        {
            Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => sUp.Corner + new Vector2(78, -164),
            Orientation8.Right => sRight.Corner + new Vector2(-239, -50),
            Orientation8.Left => sLeft.Corner + new Vector2(259, -50),
            _ => sDown.Corner + new Vector2(-82, 333),
        };
        // Shortens the offset without changing its direction. Facing up it is (-2, -244), about
        // 244 long, so a reach of 122 halves it to (-1, -122). With the default reach the quotient
        // is far above 1 and Min leaves the offset whole.
        aHudElement.Transform.LocalPosition = place.ToVector3() * MathF.Min(1, mButtonReach / place.Length());
    }

    public override void OnInfraredDisabled() => SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_1);

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // A flame that has reached its end counts as none, so the jet goes off although the flame
        // is still registered on the tile.
        if (LogicFlame.sFlameInstances.At(mTileToCheckFlameIdle) is { } first && !first.IsFlameEnd())
        {
            EndBubbles();
            return;
        }
        // Cancels the countdown as well, or it would light the jet again over a tile where nothing
        // burns.
        mTimeToSetNormalAnimationAgain = -1;
        if (mSpriteFlame.IsEnabled())
            SetNoFlame();
        if (TileAhead is { } ahead && ahead.IsFlooded(false))
            BlowBubbles();
        else
            EndBubbles();
    }

    public void SetFlamethrowerAnimation(string aAnimation) => mBody.Play(aAnimation);

    public void SetHudButtonAnimation(string aAnimation)
    {
        // "IdleRemote" reads mIsFunctionActivated, so callers must set that flag before they ask
        // for it. A name not listed here leaves the button as it is.
        var look = aAnimation switch
        {
            "IdleDisconnected" => "PressDisconnected",
            "IdleRemote" => mIsFunctionActivated ? "PressRemote" : "PressDisconnected",
            "PushRemote" => "PressRemote",
            "Idle" => "PressOff",
            "Push" => "PressOnHover",
            _ => null,
        };
        if (look is not null)
            mHudElement?.SetButtonAnimation(look);
    }

    /// <summary>
    /// Lights only the picture and adds no flame to the line. If nothing burns on the first tile,
    /// the next LateUpdateComponent puts it out again.
    /// </summary>
    public void SetJustGraphicsOpenFlame()
    {
        mSpriteFlame.Enable();
        mSpriteFlame.SetAnimation("Open");
    }

    public void SetNoFlame() => mSpriteFlame.Disable();

    public void SetIdleFlameForSomeSeconds() => mTimeToSetNormalAnimationAgain = 0.1f;

    private void PlaceParts()
    {
        mBody = new WallBody(this, Part<GraphicsSprite>(WallBody.UpperPath), Part<GraphicsSprite>(WallBody.LowerPath));
        mBody.SetSizes(new Vector2(300, 359), new Vector2(300, 404), new Vector2(367, 242), 405);
        mSpriteFlame = Part<GraphicsSprite>("GraphicsParentSpriteFlame/GraphicsScaler/SpriteFlame");
        mSpriteFlame.SetSize(208, 214);
        mHudElement ??= OptionalPart<HudElementConnectableButton>("HudElement");
        mFlameInitNode = Part<Node>().Transform;
        WaterBubbleConfig = new WaterBubbleConfig();
        if (Places is { } places)
        {
            // Corner and Node together put the first flame about 142 ahead of the burner: (8, 142)
            // facing up, (142, -8) facing right, (-142, -8) facing left.
            mFlameInitNode.Position = mGraphicsParent.Position + (places.Corner + places.Node).ToVector3();
            // Facing left, the picture is mirrored with its offset.
            mBody.Place((InitialOrientation == Orientation8.Left ? sRight : places).Corner + places.Body, 1.2f);
            mSpriteFlame.Transform.LocalPosition = places.Corner.ToVector3();
            mSpriteFlame.Transform.LocalAngles = new Vector3(0, 0, places.JetAngle);
            mSpriteFlame.SetOffset(places.Jet);
            var lift = InitialOrientation is Orientation8.Left or Orientation8.Right ? mSideBubbleLift : 0;
            // The sum is negated as a whole, lift included. Facing right it is (170, -70), stored
            // as (-170, 70); a lift of 20 makes that (-170, 50).
            WaterBubbleConfig.UpDownOffset = -(places.Corner + places.Bubbles + new Vector2(0, lift));
        }
        // Must come after the node has been moved, since StartTile is looked up from the node's
        // position.
        mTileToCheckFlameIdle = StartTile;
    }

    // The bubbles have gone back to their pool, and may be somebody else's.
    private void ResetNozzle()
    {
        mTimeToSetNormalAnimationAgain = -1;
        Array.Clear(mUnderwaterBubbles);
    }

    private void UpdateNozzleCountdown()
    {
        // Below 0 means idle. The step that crosses 0 shows the jet, and the value then stays
        // negative, so it happens once for each SetIdleFlameForSomeSeconds.
        if (mTimeToSetNormalAnimationAgain < 0)
            return;
        mTimeToSetNormalAnimationAgain -= Time.Delta;
        if (mTimeToSetNormalAnimationAgain < 0)
            SetJustGraphicsOpenFlame();
    }

    private void BlowBubbles()
    {
        // Only empty slots are filled, so calling this in every frame is harmless, and a slot for
        // which no bubble came is tried again in the next one. Sideways scatter grows with size:
        // up to 20 either way at 0.2, up to 120 at 1.2.
        for (var i = 0; i < mUnderwaterBubbles.Length; i++)
        {
            if (mUnderwaterBubbles[i] != null)
                continue;
            var size = Dice.Range(0.2f, 1.2f);
            mUnderwaterBubbles[i] = LogicWaterBubble.CreateWaterBubble(this, 0, Dice.Range(-100 * size, 100 * size), size);
            if (mUnderwaterBubbles[i] is { } bubble)
                bubble.mInGameToFollowStatic = true;
        }
    }

    private void EndBubbles()
    {
        foreach (var bubble in mUnderwaterBubbles)
            bubble?.EndWaterBubble();
        Array.Clear(mUnderwaterBubbles);
    }
}
