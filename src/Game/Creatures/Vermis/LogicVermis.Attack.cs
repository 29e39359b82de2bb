using System.Numerics;

namespace NightShift.Game;

// What the head bites, and the one creature that can stare it down.
public partial class LogicVermis
{
    private const float BiteGooSize = 1.25f;

    /// <summary>A sniffer faces the head also when the head is this far behind its middle.</summary>
    private const float UltorMargin = 10;

    /// <summary>Share of its speed with which it shoves the intern in a bite.</summary>
    public float mSpeedPercWhenAttacking = 0.5f;

    /// <summary>Stops before a sniffer also when it comes from behind.</summary>
    public bool mVermisDoNotKillUltor;

    private LogicInGame? mUltorWhoBlockedMeInFront;

    public override bool HasToSetDieGroundPosition() => mSprite.GetCurrentAnimation().Contains("Attack");

    /// <summary>The victim is left in <see cref="LogicInGame.mLogicInGameCollided"/>.</summary>
    public bool HasToAttack()
    {
        if (mGameManager.IsResetLevelCutsceneFrames() || mPhysicsComponent is null)
            return false;
        var contacts = mPhysicsComponent.GetCollisions();
        for (var i = 0; i < contacts.Count; i++)
        {
            if (!IsTouching(contacts[i], false) || TakeCollided(contacts[i]) is not { } other || other == this || other.IsDead())
                continue;
            switch (other.mType)
            {
                case InGameType.Vavove or InGameType.Sagitta or InGameType.Orbis or InGameType.Bestiola or InGameType.Soldier
                    or InGameType.Furax or InGameType.Fire or InGameType.RandomGuy:
                case InGameType.Ultor when !mVermisDoNotKillUltor && !OrientationIsRightForUltorToKillVermis(other):
                    return true;
                case InGameType.Ultor:
                    StopBefore(other);
                    break;
            }
        }
        return false;
    }

    public bool OrientationIsRightForUltorToKillVermis(LogicInGame aUltor)
    {
        var way = GetPosition() - aUltor.GetPosition();
        return aUltor.GetOrientation8() switch
        {
            Orientation8.Up => way.Y > -UltorMargin,
            Orientation8.Right => way.X > -UltorMargin,
            Orientation8.Down => way.Y < UltorMargin,
            Orientation8.Left => way.X < UltorMargin,
            _ => false,
        };
    }

    private void StopBefore(LogicInGame ultor)
    {
        SetBlockOnceReached(true, VermisBlockedReason.UltorInFront);
        if (ultor != mUltorWhoBlockedMeInFront && ultor is LogicUltor sniffer)
            sniffer.mEndSmell = true;
        mUltorWhoBlockedMeInFront = ultor;
    }

    public void SetHasToAttack() => SetBlockOnceReached(true, VermisBlockedReason.Attack);

    private void Bite(LogicInGame victim)
    {
        // A worm that is stuck snaps where it lies: a meal must not make it forget the wall or the door.
        if (!NoNeedToFear())
            SetHasToAttack();
        if (victim is LogicVavove { mType: InGameType.Vavove } intern && !intern.CanBeKilled())
            return;
        var shove = victim.mType == InGameType.Vavove ? mSpeed * mSpeedPercWhenAttacking : 0;
        switch (GetOrientation8())
        {
            case Orientation8.Up:
                LogicBabas.CreateDieBaba(this, victim, Vector3.UnitY, -0.1f * shove, BiteGooSize, 0.1f);
                break;
            case Orientation8.Down:
                LogicBabas.CreateDieBaba(this, victim, -Vector3.UnitY, 0.6f * shove, BiteGooSize, 0.1f);
                break;
            case Orientation8.Right or Orientation8.Left:
                LogicBabas.CreateDieBaba(this, victim, Vector3.Zero, 0, BiteGooSize, 0.25f);
                break;
        }
    }
}
