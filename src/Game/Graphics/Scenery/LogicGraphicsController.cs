namespace NightShift.Game;

/// <summary>Lets scripts fade the piece of scenery on its object in and out.</summary>
public class LogicGraphicsController : LogicInGame
{
    private GraphicsObject? mGraphicsObject;

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsObject = GetComponent<GraphicsObject>();
    }

    public void Show() => mGraphicsObject?.Show();

    public void Hide() => mGraphicsObject?.Hide();

    public void ForceShow() => mGraphicsObject?.ForceShow();

    public void ForceHide() => mGraphicsObject?.ForceHide();
}
