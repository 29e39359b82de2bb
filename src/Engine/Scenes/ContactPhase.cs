/*
 * The stage of a touch, as OnContact and OnTrigger receive it.
 */
namespace NightShift.Engine;

public enum ContactPhase { Enter, Stay, Exit }
