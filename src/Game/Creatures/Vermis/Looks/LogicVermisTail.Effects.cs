/*
 * Times and places the effects on a segment's flank: eyes while the worm is in its normal state,
 * teeth once it has transformed. UpdateEffectSprites waits for the cloud to end, then switches the
 * piece to these effects and starts their timers. From then on UpdateDienteSprite counts each wait
 * down and shows the next effect when it is due. The look and place depend on the segment's
 * direction, on whether it is bending and on whether it is the last one.
 */
using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.LogicVermis;

namespace NightShift.Game;

// Now and then an eye opens in the flank of a calm worm, and a tooth grows out of an angry one.
public partial class LogicVermisTail
{
    private bool IsMoodSteady => Head.GetTransformState() is TransformState.Normal or TransformState.Transformed;

    public void SetTimesForDientes() => mPiece.RestartTeethTimers();

    public void ShowTransformSpriteIfNeeded()
    {
        if (mPiece.ShowCloud(Head))
            UpdateTransformForTransformSprite();
    }

    private void UpdateEffectSprites()
    {
        var first = mPiece.Cloud;
        if (WormPiece.HasEnded(first))
        {
            first.Disable();
            // The effects begin when the cloud ends in a steady state. ShortenWait comes after the
            // timers are restarted, so the shorter wait is the one that stays. Once the effects
            // are running, an ended sprite is just switched off.
            if (IsMoodSteady && !mPiece.mDoingDienteAnimation)
            {
                mPiece.mDoingDienteAnimation = true;
                SetTimesForDientes();
                ShortenWait();
            }
        }
        // The flank has moved away under it.
        if (mPiece.mDoingDienteAnimation && first.IsEnabled() && IsDoingTurn())
        {
            first.Disable();
            ShortenWait();
        }
        UpdateDienteSprite();
        foreach (var effect in mPiece.mTransformSprites.AsSpan(1))
        {
            if (WormPiece.HasEnded(effect))
                effect.Disable();
        }
    }

    private void ShortenWait()
    {
        // The wait is drawn anew and cut to 30 percent, so 10 seconds become 3.
        InitTime(ref mPiece.mTimeSinceLastDiente[0]);
        mPiece.mTimeSinceLastDiente[0] *= 0.3f;
    }

    public void UpdateDienteSprite()
    {
        if (IsDead() || !mPiece.mDoingDienteAnimation || !IsMoodSteady)
            return;
        // A giant worm uses three sprites with a timer each, other worms just the first.
        for (var i = 0; i < (Head.mIsGiantVermis ? 3 : 1); i++)
        {
            var effect = mPiece.mTransformSprites[i];
            // Taken by reference, so that counting down below changes the stored wait.
            ref var wait = ref mPiece.mTimeSinceLastDiente[i];
            // The final boss shows nothing, but IsToothDue still runs for it, as it stands first
            // in the condition.
            if (mPiece.IsToothDue(effect, ref wait) && !Head.mIsFinalBoss)
            {
                // The check at the top leaves two states, so anything but Transformed here is
                // Normal and gets an eye.
                if (Head.GetTransformState() == TransformState.Transformed)
                    ShowDienteSprite(effect, aIsFloorDiente: i == 0);
                else
                    ShowOjoSprite(effect, aIsFloorOjo: i == 0);
            }
            // The wait runs while the effect is hidden. In a bend it stands still, unless the
            // sprite last showed one of the two teeth that can also appear there.
            if (!effect.IsEnabled() && (!IsDoingTurn() || effect.mLastAnimation is "Diente" or "Diente2"))
                wait -= Time.Delta;
        }
    }

    public void ShowDienteSprite(GraphicsSprite aSprite, bool aIsFloorDiente)
    {
        if (!aIsFloorDiente)
        {
            // The spread across the body is narrowest in a bend, 40, then 50 on the last segment
            // and 65 on the others.
            var place = new Vector2(Scatter(IsDoingTurn() ? 40 : mIsLastTail ? 50 : 65), Scatter(20) + (mIsLastTail ? 30 : 40));
            Show(aSprite, Dice.Value > 0.5f ? "Diente" : "Diente2", GetDienteRandomSize() * 0.8f, place);
        }
        else if (IsDoingTurn())
        {
            aSprite.Disable();
        }
        else if (IsSideways(GetOrientation8()))
        {
            Show(aSprite, "DienteAbajo", GetDienteRandomSize(), new Vector2(Scatter(50), -Dice.Range(55f, 60f)));
        }
        else
        {
            ShowOnFlank(aSprite, "DienteH", GetDienteHRandomSize(), GetOrientation8() == Orientation8.Up ? 83 : 88, 88);
        }
    }

    public void ShowOjoSprite(GraphicsSprite aSprite, bool aIsFloorOjo)
    {
        if (!aIsFloorOjo)
        {
            // An eye off the floor is switched on in the middle of the segment with the animation
            // and size it already has. Its Z is kept so that its depth stays.
            aSprite.Enable();
            aSprite.Transform.LocalPosition = new Vector3(0, 0, aSprite.Transform.LocalPosition.Z);
        }
        else if (IsDoingTurn())
        {
            aSprite.Disable();
        }
        else if (IsSideways(GetOrientation8()))
        {
            Show(aSprite, "OjoH", GetOjoHRandomSize(), new Vector2(Scatter(50), -Dice.Range(25f, 30f)));
        }
        else
        {
            ShowOnFlank(aSprite, "OjoV", GetOjoVRandomSize(), 68, 68);
        }
    }

    private void ShowOnFlank(GraphicsSprite effect, string name, Vector2 size, float left, float right)
    {
        var side = GetRandomOrientationForTransformSprite();
        // Up to 4 is added outwards from the flank: with 83 on the left, a draw of 2 gives -85.
        // Any side but Left counts as right.
        var x = side == Orientation8.Left ? -left - Dice.Range(0, 4f) : right + Dice.Range(0, 4f);
        // On the last segment walking down, the effect is moved by -20 and spread less, 20 in
        // place of 50.
        var y = mIsLastTail && GetOrientation8() == Orientation8.Down ? Scatter(20) - 20 : Scatter(50);
        Show(effect, name, size, new Vector2(x, y), side);
    }

    private void Show(GraphicsSprite effect, string name, Vector2 size, Vector2 place, Orientation8? side = null) =>
        WormPiece.ShowEffect(effect, name, Head.GetDienteAnimationTime(), size, place, side);
}
