/*
 * Gives managers a common set of steps that do nothing until overridden, plus one pause flag that
 * Initialize and PreResetLevel clear, so a pause does not outlast a reset.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One of the managers that the <see cref="ManagerController"/> of a scene drives in fixed orders.</summary>
public abstract class BasicManager : Component
{
    /// <summary>
    /// ComponentManager overrides Pause and Unpause without calling these, so there the components
    /// carry the pause.
    /// </summary>
    protected bool mIsPaused;

    public virtual void Initialize() => mIsPaused = false;

    public virtual void OnStartLevel() { }

    public virtual void ResetToInitialLevelState() { }

    public virtual void PreResetLevel() => mIsPaused = false;

    public virtual void ResetLevel() { }

    public virtual void PostResetLevel() { }

    public virtual void Enable() { }

    public virtual void OnEndLevel() { }

    public virtual void OnApplicationQuitControl() { }

    public virtual void FixedUpdateManager() { }

    public virtual void UpdateManager() { }

    public virtual void LateUpdateManager() { }

    public virtual void Pause() => mIsPaused = true;

    public virtual void Unpause() => mIsPaused = false;
}
