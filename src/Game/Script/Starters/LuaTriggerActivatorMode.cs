namespace NightShift.Game;

/// <summary>What a <see cref="LuaTriggerActivator"/> does to its triggers.</summary>
public enum LuaTriggerActivatorMode
{
    /// <summary>They stay used after a reset.</summary>
    DO_NOT_RESTART_LUA_WHEN_RESET,

    RESTART_LUA_WHEN_RESET,

    /// <summary>They are used up from now on.</summary>
    DEACTIVATE_LUA,

    /// <summary>They may start their script again.</summary>
    ACTIVATE_LUA,
}
