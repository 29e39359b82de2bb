namespace NightShift.Game;

/// <summary>Reads touches and keys.</summary>
public partial class InputManager : BasicManager
{
    private static InputManager mInstance = null!;

    public static InputManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public void ForceInvalidateHasTouchedKey() { }

    public void ResetGamepadUsingCursor() { }

    public void ForceOnTvDistanceChanged() { }

    public bool IsUsingGamepad() => false;

    public float DefaultTVDistance = 0.5f;

    public void SetTVDistance(float aTVDistance) { }
}
