/*
 * Runs the spider's deaths and the bones that are left of it. The Kill methods change the state
 * only while IsDead is false, so the first death wins, and each Enter method for a death goes
 * through DieCommon to finish caught prey and free the doors. Death by the swarm goes on in
 * UpdateDieByParvus, where timed calls of SetNextBone hide the sprites and launch the bones from
 * CreateBones until it is deactivated.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Flames burn it; the swarm takes it apart, bone by bone.
public partial class LogicAranea
{
    /// <summary>
    /// Index in sBones, and so in mAraneaBones; move it if the order changes.
    /// </summary>
    private const int Skull = 2;

    /// <summary>
    /// The order is also the order in which the bites launch the bones.
    /// </summary>
    private static readonly (string Name, string Template)[] sBones =
    [
        ("AraneaBone1", "AraneaBone"), ("AraneaFoot1", "AraneaFoot"), ("AraneaSkull", "AraneaSkull"),
        ("AraneaBone2", "AraneaBone"), ("AraneaFoot2", "AraneaFoot"),
    ];

    /// <summary>Seconds between two bites of the swarm, at most.</summary>
    public float mBoneTime = 0.2f;

    private readonly List<LogicAraneaBone> mAraneaBones = [];
    private float mActualBoneTime;
    /// <summary>
    /// Counts bites, of which there are two for each bone.
    /// </summary>
    private int mActualBoneIndex;

    public override bool IsDead() => !IsEnabled()
        || State is LogicState.Deactivated or LogicAraneaState.Die or LogicAraneaState.DieByFlames or LogicAraneaState.DieByParvus;

    /// <summary>The swarm follows the skull. Only the scorched one has one.</summary>
    public override LogicInGame? GetHead() => mAraneaBones.ElementAtOrDefault(Skull);

    public override void KillByParvus()
    {
        if (!IsDead())
            SetNewState(To(LogicAraneaState.DieByParvus));
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        if (!IsDead())
            SetNewState(To(LogicAraneaState.DieByFlames));
    }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        // Asked after the base call, which may have changed the state.
        if (IsDead())
            return;
        for (var column = -1; column <= 1; column++)
        {
            for (var row = -1; row <= 1; row++)
                LogicFlame.CreateDieFlame(this, this, Vector3.Zero, 0, 1, 0, 100 * new Vector3(column + Dice.Value, row + Dice.Value, 0));
        }
    }

    private void CreateBones()
    {
        foreach (var (name, path) in sBones)
        {
            if (mGameManager.FindTemplate($"Characters/Creatures/{path}") is not { } template)
                continue;
            var made = mGameManager.CreateDeactivatedGameObject(
                template, name, GetPosition() with { Z = 0 }, Vector3.Zero, isPersistent: false);
            if (made.GetComponent<LogicAraneaBone>() is not { } bone)
                continue;
            bone.SetAranea(this);
            mAraneaBones.Add(bone);
        }
    }

    private void EnterDeactivated()
    {
        mFxMove?.Stop();
        mSprite.Disable();
        ReleaseAllDoors();
    }

    private void DieCommon()
    {
        // Prey already caught has its movement blocked, so it is finished off here and not left
        // hanging.
        KillAllLogicsToKill();
        ReleaseAllDoors();
        mAudioManager.PlayFx("FxDieAranea");
    }

    private void EnterDie()
    {
        DieCommon();
        mFxMove?.Stop();
        mSprite.Disable();
    }

    private void EnterDieByFlames()
    {
        DieCommon();
        mFxMove?.Stop();
        mFxDieByFlame?.Play();
        // The picture stays, frozen on its current frame.
        mSprite.PauseAnim();
    }

    private void EnterDieByParvus()
    {
        DieCommon();
        mFxBabas?.Play();
        mActualBoneIndex = 0;
        SetNextBone();
    }

    private StatePair UpdateDieByParvus()
    {
        mActualBoneTime += Time.Delta;
        if (mActualBoneTime <= mBoneTime)
            return currentState;
        SetNextBone();
        // Five bones make ten bites. EnterDieByParvus does the first, and the tenth frees the last
        // bone just before deactivation.
        return mActualBoneIndex >= 2 * sBones.Length ? Deactivated : currentState;
    }

    /// <summary>Every other bite sets a bone free.</summary>
    private void SetNextBone()
    {
        // A random head start shortens the wait: starting from 0.05, the next bite comes after
        // 0.15 seconds instead of 0.2.
        mActualBoneTime = Dice.Value * 0.1f;
        var bite = mActualBoneIndex++;
        var isOdd = bite % 2 == 1;
        if (bite <= 7)
            Drool(GetPosition(), isSplash: isOdd);
        if (bite == 3)
            mSpriteBody.Disable();
        if (bite == 5)
            HideAllSprites();
        // Bites 1, 3, 5, 7 and 9 free bones 0 to 4, so the skull goes with bite 5, when the
        // sprites are hidden. A missing bone is passed over.
        if (isOdd)
            mAraneaBones.ElementAtOrDefault(bite / 2)?.Launch(GetPosition(), LogicVoidTile.sVoidTileInstances.At(GetCurrentTile()));
    }
}
