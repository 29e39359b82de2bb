using System.Numerics;

namespace NightShift.Engine.Tests;

public enum Mood { Calm, Hungry }

public sealed class Tool
{
    public string Name = "";
    public float Weight;
}

/// <summary>A component with a field of each kind that content files can set.</summary>
public class Probe : Component
{
    public static readonly List<string> Told = [];

    public int Count = 7;
    public float Speed;
    public Mood Mood;
    public Vector3 Goal;
    public SceneObject? Friend;
    public Probe? Partner;
    public List<int> Numbers = [];
    public List<Tool> Tools = [];
    public Template? Spawn;

    protected override void OnCreated() => Told.Add($"{Name} {Partner?.Name}");
}
