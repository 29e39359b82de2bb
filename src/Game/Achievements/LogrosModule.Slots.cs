/*
 * Keeps the row of icons for earned achievements in step with mLogrosActive, where an id's index
 * is its place on the screen. SetLogroSprites has to come first, as it files sprite and HUD
 * element by id and notes the three places. SetLogro then shows an icon through ShowSlot, while
 * UnsetLogro drops it through HideSlot and closes the gap with UpdateLogrosPositions.
 */
using System.Numerics;

namespace NightShift.Game;

// The icons at the edge of the screen. Each id has its own, and they line up in the order in which they were earned.
public partial class LogrosModule
{
    private readonly Dictionary<string, GraphicsSprite> mLogrosSprite = [];
    private readonly Dictionary<string, HudLogroSprite> mLogrosHudElement = [];
    private readonly Vector2[] mLogrosSpritePositions = new Vector2[3];

    /// <summary>The ids that show, in their order.</summary>
    private readonly List<string> mLogrosActive = [];

    public void SetLogroSprites(
        GraphicsSprite spriteA, GraphicsSprite spriteB, GraphicsSprite spriteC, HudLogroSprite hudA, HudLogroSprite hudB, HudLogroSprite hudC)
    {
        Register(0, spriteA, hudA);
        Register(1, spriteB, hudB);
        Register(2, spriteC, hudC);

        void Register(int place, GraphicsSprite sprite, HudLogroSprite element)
        {
            mLogrosSprite[Ids[place]] = sprite;
            mLogrosHudElement[Ids[place]] = element;
            Empty(sprite);
            // The places are read from the elements themselves, so this has to run before MoveSlot
            // shifts one of them.
            mLogrosSpritePositions[place] = element.positionOffset;
            mHudManager.DeactivateHudElement(element);
        }
    }

    /// <summary>Closes the gaps.</summary>
    public void UpdateLogrosPositions()
    {
        // With A, B and C showing, losing B leaves C at index 1, so it moves from place 2 to place
        // 1.
        for (var place = 0; place < mLogrosActive.Count; place++)
            MoveSlot(mLogrosActive[place], place);
    }

    private void ShowSlot(string id, string icon)
    {
        if (!mLogrosActive.Contains(id))
        {
            // The count before adding is the new place: with two showing, the third gets 2.
            MoveSlot(id, mLogrosActive.Count);
            mLogrosActive.Add(id);
        }
        if (!mLogrosHudElement.TryGetValue(id, out var element))
            return;
        element.id = id;
        element.SetIcon(icon);
        mHudManager.ActivateHudElement(element);
        mLogrosSprite[id].ForceEndAnimation();
        mLogrosSprite[id].SetAnimation(icon + "Unlocked");
        Glitch();
    }

    private void HideSlot(string id)
    {
        mLogrosActive.Remove(id);
        if (!mLogrosHudElement.TryGetValue(id, out var element))
            return;
        Empty(mLogrosSprite[id]);
        // A reset also unsets ids that are not showing; they stop here, without a glitch.
        if (!mHudManager.IsHudElementActive(element.Name))
            return;
        Glitch();
        mHudManager.DeactivateHudElement(element);
    }

    private void MoveSlot(string id, int place)
    {
        if (mLogrosHudElement.TryGetValue(id, out var element))
            element.positionOffset = mLogrosSpritePositions[place];
    }

    private static void Empty(GraphicsSprite sprite)
    {
        sprite.ForceEndAnimation();
        sprite.SetAnimation("Empty");
        sprite.Disable();
    }

    private void Glitch()
    {
        if (!mGameManager.mIsDoingFadeToGame && !mGameManager.mIsResetingLevel)
            mGameManager.ForceHudEffect();
    }
}
