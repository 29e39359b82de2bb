/*
 * Names the stage of a contact that a CollisionInfo carries.
 */
namespace NightShift.Game;

public enum CollisionPhase { CollisionEnter, CollisionExit, CollisionStay }
