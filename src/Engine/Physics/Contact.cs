namespace NightShift.Engine;

/// <summary>Two colliders that touch, remembered from step to step.</summary>
internal sealed class Contact
{
    private int mFirstStay;
    private int mSecondStay;

    public Collider First { get; private set; } = null!;

    public Collider Second { get; private set; } = null!;

    /// <summary>The last step in which they touched.</summary>
    public int Step { get; set; }

    public bool IsNew { get; set; }

    public ulong Key => KeyOf(First, Second);

    /// <summary>Both are still there, without having been away in between.</summary>
    public bool IsUnbroken => First.IsInWorld && Second.IsInWorld && First.Stay == mFirstStay && Second.Stay == mSecondStay;

    public static ulong KeyOf(Collider first, Collider second) => (ulong)(uint)first.Id << 32 | (uint)second.Id;

    public void Begin(Collider first, Collider second)
    {
        (First, Second) = (first, second);
        (mFirstStay, mSecondStay) = (first.Stay, second.Stay);
        IsNew = true;
    }

    /// <summary>A spare one would else keep a whole level in memory long after its end.</summary>
    public Contact Emptied()
    {
        (First, Second) = (null!, null!);
        return this;
    }
}
