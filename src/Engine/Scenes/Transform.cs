using System.Numerics;

namespace NightShift.Engine;

/// <summary>Place, turn and size of a scene object, relative to its parent and in the world.</summary>
public sealed class Transform
{
    private readonly SceneObject mOwner;
    private Vector3 mLocalPosition;
    private Vector3 mLocalScale = Vector3.One;
    private Vector3 mLocalAngles;
    private Quaternion mLocalRotation = Quaternion.Identity;
    private Matrix4x4 mWorld = Matrix4x4.Identity;
    private Quaternion mWorldRotation = Quaternion.Identity;
    private bool mIsDirty = true;

    internal Transform(SceneObject owner) => mOwner = owner;

    public SceneObject Owner => mOwner;

    /// <summary>Grows with every change of the world placement; the physics and the renderers compare it.</summary>
    public int Version { get; private set; }

    public Transform? Parent => mOwner.Parent?.Transform;

    public Vector3 LocalPosition
    {
        get => mLocalPosition;
        set
        {
            if (mLocalPosition == value)
                return;
            mLocalPosition = value;
            SetDirty();
        }
    }

    public Vector3 LocalScale
    {
        get => mLocalScale;
        set
        {
            if (mLocalScale == value)
                return;
            mLocalScale = value;
            SetDirty();
        }
    }

    /// <summary>Turn about x, y and z in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => mLocalAngles;
        set
        {
            if (mLocalAngles == value)
                return;
            mLocalAngles = value;
            mLocalRotation = Quaternion.CreateFromYawPitchRoll(
                float.DegreesToRadians(value.Y), float.DegreesToRadians(value.X), float.DegreesToRadians(value.Z));
            SetDirty();
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = mOwner.Parent is { } parent
            ? Vector3.Transform(value, Invert(parent.Transform.World))
            : value;
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return mWorldRotation;
        }
        set => LocalAngles = ToAngles(Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value);
    }

    /// <summary>Size in the world, right as long as nothing above is both turned and stretched.</summary>
    public Vector3 Scale => Parent is { } parent ? parent.Scale * mLocalScale : mLocalScale;

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 World
    {
        get
        {
            Refresh();
            return mWorld;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world, Invert(World));

    /// <summary>Turns by degrees about the object's own axes.</summary>
    public void Rotate(Vector3 degrees) => LocalAngles += degrees;

    /// <summary>The colliders here, linked to each other; they are told of every move.</summary>
    internal Collider? FirstCollider { get; set; }

    internal void SetDirty()
    {
        mIsDirty = true;
        Version++;
        for (var collider = FirstCollider; collider is not null; collider = collider.NextOnObject)
            collider.NoteMoved();
        for (var i = 0; i < mOwner.Children.Count; i++)
            mOwner.Children[i].Transform.SetDirty();
    }

    private void Refresh()
    {
        if (!mIsDirty)
            return;
        mIsDirty = false;
        mWorld = Matrix4x4.CreateScale(mLocalScale) * Matrix4x4.CreateFromQuaternion(mLocalRotation);
        mWorld.Translation = mLocalPosition;
        mWorldRotation = mLocalRotation;
        if (mOwner.Parent is not { } parent)
            return;
        mWorld *= parent.Transform.World;
        mWorldRotation = parent.Transform.Rotation * mLocalRotation;
    }

    private static Vector3 ToAngles(Quaternion q)
    {
        var x = MathF.Asin(Math.Clamp(2 * (q.X * q.W - q.Y * q.Z), -1, 1));
        var y = MathF.Atan2(2 * (q.X * q.Z + q.Y * q.W), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        var z = MathF.Atan2(2 * (q.X * q.Y + q.Z * q.W), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(float.RadiansToDegrees(x), float.RadiansToDegrees(y), float.RadiansToDegrees(z));
    }

    // An object squeezed to nothing has no inverse; its children then keep their local place.
    private static Matrix4x4 Invert(Matrix4x4 matrix) =>
        Matrix4x4.Invert(matrix, out var inverse) ? inverse : Matrix4x4.Identity;
}
