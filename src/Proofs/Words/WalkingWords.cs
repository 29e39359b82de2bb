/*
 * Sends the intern to a tile and tells whether he arrived, died or left. Walk taps and then waits
 * for whichever comes first. Deaths are kept in a flag on the stage, which stays set until HasDied
 * reads it.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Sending the intern somewhere, and what becomes of him.</summary>
public static class WalkingWords
{
    [Deed("tap {}")]
    public static void Tap(Stage stage, Tile tile)
    {
        stage.AwaitControl();
        stage.Hand.Tap(tile);
    }

    /// <summary>Taps, and watches him go there.</summary>
    [Deed("walk {}")]
    public static void Walk(Stage stage, Tile tile)
    {
        Tap(stage, tile);
        // Leaving the level ends the wait as a success, since a walk to an exit may never reach
        // the tile.
        stage.Until(() => stage.HasUnspokenDeath || HasLeft(stage) || StandsOn(Stage.Intern, tile), "him to get there");
        if (stage.HasUnspokenDeath)
            throw new ProofFailure("he did not get there");
    }

    /// <summary>
    /// Reading clears the flag: asked twice after one death, it answers yes and then no.
    /// </summary>
    [Sight("he dies")]
    [Sight("he has died")]
    public static bool HasDied(Stage stage)
    {
        var hasDied = stage.HasUnspokenDeath;
        stage.HasUnspokenDeath = false;
        return hasDied;
    }

    /// <summary>
    /// Any one sign is enough: he is leaving, a level is loading, or another scene is active.
    /// </summary>
    [Sight("he leaves")]
    [Sight("he has left")]
    public static bool HasLeft(Stage stage) =>
        Stage.Game.mIsLeavingLevel || Stage.Game.IsLoadingLevel() || Scenes.ActiveName != stage.Scene;

    [Sight("he has control")]
    public static bool HasControl(Stage stage) => Stage.IsSettled && Stage.Game.mCanControlMainPlayer;

    /// <summary>Since the last deed, and the picture is back.</summary>
    [Sight("the level restarts")]
    public static bool HasRestarted(Stage stage) => stage.HasRestarted && Stage.IsSettled;

    [Secret("the next level is {}")]
    public static bool NextLevelIs(Stage stage, string scene) =>
        scene == (Stage.Game.mIsLeavingLevel ? GameManager.GetNextLevel() : Stage.Game.levelToLoad);

    /// <summary>
    /// Being on the tile is not enough, as he may just be crossing it: his path must be finished,
    /// or he must be less than 1 unit from its centre.
    /// </summary>
    private static bool StandsOn(LogicVavove intern, Tile tile) => intern.GetCurrentTile() == tile && (intern.HasFinishedPathfind() ||
        Vector2.Distance(intern.GetFloorPhysicsWorldPosition().ToVector2(), tile.GetTileCenterWorldPosition()) < 1);
}
