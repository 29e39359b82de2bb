namespace NightShift.Game;

/// <summary>The class has only the members that others call, and they do nothing. No level of the story may place one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PlaceholderAttribute : Attribute;
