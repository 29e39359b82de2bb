/*
 * Reads a worm's mood from its transform state and from its own methods.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The moods of a worm.</summary>
public static class WormWords
{
    /// <summary>
    /// Calm and angry each match one state, so a worm in some other state would be neither.
    /// </summary>
    [Sight("{} is calm")]
    public static bool IsCalm(Stage stage, LogicVermis worm) => worm.GetTransformState() == TransformState.Normal;

    [Sight("{} is angry")]
    public static bool IsAngry(Stage stage, LogicVermis worm) => worm.GetTransformState() == TransformState.Transformed;

    [Sight("{} is stuck")]
    public static bool IsStuck(Stage stage, LogicVermis worm) => worm.NoNeedToFear();

    [Sight("{} is in love")]
    public static bool IsInLove(Stage stage, LogicVermis worm) => worm.IsInLove();

    /// <summary>
    /// Both must hold: the fusion is under way, and the worm is ready for its animation.
    /// </summary>
    [Sight("{} has fused")]
    public static bool HasFused(Stage stage, LogicVermis worm) => worm.IsDoingFusion() && worm.IsReadyForFusionAnimation();
}
