using System.Numerics;

namespace NightShift.Engine;

/// <summary>Throws out small pictures that fly, turn, grow, fade and vanish.</summary>
public sealed class ParticleEmitter : Renderer
{
    private static readonly Material sMaterial = new(SoftDot()) { Name = "particles" };

    private Particle[] mParticles = new Particle[32];
    private int mCount;
    private float mDue;
    private float mAge;
    private bool mIsPaused;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Thrown out together at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds until it stops, or starts again when it loops.</summary>
    public float Duration { get; set; } = 5;

    public bool Loops { get; set; } = true;

    public bool PlaysOnStart { get; set; } = true;

    /// <summary>Least and greatest life of a particle in seconds.</summary>
    public Vector2 Lifetime { get; set; } = new(1, 1);

    /// <summary>Least and greatest speed in world units a second.</summary>
    public Vector2 Speed { get; set; } = new(50, 50);

    /// <summary>Least and greatest size in world units.</summary>
    public Vector2 Size { get; set; } = new(10, 10);

    /// <summary>Factor on the size at the end of a life.</summary>
    public float EndSize { get; set; } = 1;

    /// <summary>Middle of the directions in degrees: 0 is right, 90 up.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>Width of the fan of directions in degrees.</summary>
    public float Fan { get; set; } = 360;

    /// <summary>Greatest turn in degrees a second, to either side.</summary>
    public float Spin { get; set; }

    /// <summary>Half width and half height of the area where they appear.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Added to each speed every second.</summary>
    public Vector2 Pull { get; set; }

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White.WithAlpha(0);

    public bool IsEmitting { get; private set; }

    /// <summary>Throws out particles, or still has some in the air.</summary>
    public bool HasLife => IsEmitting || mCount > 0;

    /// <summary>Starts, or goes on after a pause.</summary>
    public void Play()
    {
        if (mIsPaused || IsEmitting)
        {
            mIsPaused = false;
            return;
        }
        IsEmitting = true;
        mAge = mDue = 0;
        for (var i = 0; i < Burst; i++)
            Emit();
    }

    public void Pause() => mIsPaused = true;

    /// <summary>No new particles; those in the air live on.</summary>
    public void Stop() => IsEmitting = false;

    public void Clear() => mCount = 0;

    protected override Material DefaultMaterial => sMaterial;

    protected override Bounds LocalBounds
    {
        get
        {
            var bounds = new Bounds(new(-Area, 0), new(Area, 0));
            for (var i = 0; i < mCount; i++)
            {
                var reach = new Vector3(mParticles[i].Size, mParticles[i].Size, 0);
                var place = new Vector3(mParticles[i].Place, 0);
                bounds = bounds.With(new(place - reach, place + reach));
            }
            return bounds;
        }
    }

    protected internal override void OnCreated()
    {
        if (PlaysOnStart)
            Play();
    }

    protected internal override void OnFrame()
    {
        if (mIsPaused)
            return;
        for (var i = mCount - 1; i >= 0; i--)
        {
            ref var particle = ref mParticles[i];
            particle.Age += Time.Delta;
            if (particle.Age >= particle.Life)
            {
                particle = mParticles[--mCount];
                continue;
            }
            particle.Speed += Pull * Time.Delta;
            particle.Place += particle.Speed * Time.Delta;
            particle.Angle += particle.Spin * Time.Delta;
        }
        if (!IsEmitting)
            return;
        mAge += Time.Delta;
        if (mAge >= Duration)
        {
            IsEmitting = false;
            if (!Loops)
                return;
            Play();
        }
        for (mDue += Rate * Time.Delta; mDue >= 1; mDue--)
            Emit();
    }

    public override void Draw(DrawList list)
    {
        if (mCount == 0)
            return;
        var material = SharedMaterial!;
        var tint = ColorOf(material);
        var world = Transform.World;
        var corners = list.AddQuads(material, material.MainTexture, mCount);
        for (var i = 0; i < mCount; i++)
        {
            ref readonly var particle = ref mParticles[i];
            var part = particle.Age / particle.Life;
            var half = particle.Size * (1 + (EndSize - 1) * part) / 2;
            var (sin, cos) = MathF.SinCos(particle.Angle);
            var (along, up) = (new Vector2(cos, sin) * half, new Vector2(-sin, cos) * half);
            var vertex = new Vertex { Color = Pack(tint * Color.Lerp(StartColor, EndColor, part)), Frame = Vertex.WholePicture };
            corners[i * 4] = vertex with { Position = Place(particle.Place - along + up), Uv = new(0, 0) };
            corners[i * 4 + 1] = vertex with { Position = Place(particle.Place + along + up), Uv = new(1, 0) };
            corners[i * 4 + 2] = vertex with { Position = Place(particle.Place + along - up), Uv = new(1, 1) };
            corners[i * 4 + 3] = vertex with { Position = Place(particle.Place - along - up), Uv = new(0, 1) };
        }

        Vector3 Place(Vector2 local) => Vector3.Transform(new Vector3(local, 0), world);
    }

    private void Emit()
    {
        if (mCount == mParticles.Length)
            Array.Resize(ref mParticles, mCount * 2);
        var angle = float.DegreesToRadians(Direction + Dice.Range(-Fan / 2, Fan / 2));
        mParticles[mCount++] = new Particle
        {
            Place = new(Dice.Range(-Area.X, Area.X), Dice.Range(-Area.Y, Area.Y)),
            Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Dice.Range(Speed.X, Speed.Y),
            Life = Math.Max(0.01f, Dice.Range(Lifetime.X, Lifetime.Y)),
            Size = Dice.Range(Size.X, Size.Y),
            Spin = float.DegreesToRadians(Dice.Range(-Spin, Spin)),
        };
    }

    private static Texture SoftDot()
    {
        const int side = 32;
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < side * side; i++)
        {
            var fromMiddle = new Vector2(i % side + 0.5f - side / 2f, i / side + 0.5f - side / 2f).Length() / (side / 2f);
            pixels.AsSpan(i * 4, 3).Fill(255);
            pixels[i * 4 + 3] = (byte)(255 * Math.Clamp(1.5f * (1 - fromMiddle), 0, 1));
        }
        return new Texture("dot", side, side, pixels) { Repeats = false };
    }

    private struct Particle
    {
        public Vector2 Place, Speed;
        public float Age, Life, Size, Angle, Spin;
    }
}
