/*
 * Passes play, pause and reset calls on to a fixed list of emitters, gathered from the object's
 * children or handed in by the caller. It also looks up one "Graphics" transform, so that the
 * effect can be turned without turning its object.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>All particles of one object together.</summary>
public sealed class ParticleManager
{
    private readonly IReadOnlyList<ParticleEmitter> mParticles;
    private readonly Transform? mGraphicsTransform;

    public ParticleManager(SceneObject aObject)
        : this(aObject, [.. aObject.GetComponentsInChildren<ParticleEmitter>(includeInactive: true)]) { }

    public ParticleManager(SceneObject aObject, IReadOnlyList<ParticleEmitter> aParticles)
    {
        mParticles = aParticles;
        // The direct child is tried before the longer path; if neither leads to "Graphics",
        // SetParticleLocalRotation does nothing.
        var scaler = aObject.FindChild("GraphicsScaler") ?? aObject.FindChild("GraphicsParent/GraphicsScaler");
        mGraphicsTransform = scaler?.FindChild("Graphics")?.Transform;
        // An empty list is only logged: the manager still works, its loops do nothing and IsAlive
        // returns false.
        if (aParticles.Count == 0)
            Log.Error("[ PARTICLEMANAGER ] - <color=red>ERROR!</color> No tengo sistemas de particulas! "
                + $"Por que creas un particle manager? {aObject.Name} - {aObject.Transform.Position}");
    }

    /// <summary>Starts from an empty sky.</summary>
    public void ResetParticle(bool aAlsoPlay)
    {
        foreach (var particles in mParticles)
        {
            particles.Stop();
            particles.Clear();
            if (aAlsoPlay)
                particles.Play();
        }
    }

    public void PauseParticle()
    {
        foreach (var particles in mParticles)
            particles.Pause();
    }

    public void UnpauseParticle()
    {
        // Play goes to each emitter, including those that ResetParticle(false) left stopped.
        foreach (var particles in mParticles)
            particles.Play();
    }

    public bool IsAlive() => mParticles.Any(static particles => particles.HasLife);

    public void SetParticleLocalRotation(Vector3 aDegrees)
    {
        if (mGraphicsTransform is not null)
            mGraphicsTransform.LocalAngles = aDegrees;
    }
}
