namespace NightShift.Game;

/// <summary>Scenery that steams, sparks or drips for ever, and holds still with its layer.</summary>
public class GraphicsObjectParticleLoopedSystem : GraphicsObject
{
    private ParticleManager mParticleManager = null!;

    public override void Initialize()
    {
        base.Initialize();
        mParticleManager = new ParticleManager(Owner);
    }

    public override void Enable()
    {
        base.Enable();
        mParticleManager.ResetParticle(true);
    }

    public override void Pause()
    {
        base.Pause();
        mParticleManager.PauseParticle();
    }

    public override void Unpause()
    {
        base.Unpause();
        mParticleManager.UnpauseParticle();
    }
}
