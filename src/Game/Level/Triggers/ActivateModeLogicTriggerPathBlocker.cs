/*
 * Names two opposite effects of an active trigger; disabling is the default value.
 */
namespace NightShift.Game;

public enum ActivateModeLogicTriggerPathBlocker
{
    DisableWhenTriggerIsActive,
    EnableWhenTriggerIsActive,
}
