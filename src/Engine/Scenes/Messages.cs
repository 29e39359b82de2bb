/*
 * Calls component methods by name through reflection. Send takes the components of one object in
 * order and asks ReceiverOf for a delegate fitting each one's runtime class; on a miss, ReceiverOf
 * has Find search for it and stores the answer. Broadcast sends to the object first, then recurses
 * into its children, so parents hear before children.
 */
using System.Reflection;

namespace NightShift.Engine;

/// <summary>Calls by method name, as scripts and level-wide messages need them. The look-up is done once a class.</summary>
internal static class Messages
{
    /// <summary>
    /// Null is stored as well, so a class that lacks the method is not searched again.
    /// </summary>
    private static readonly Dictionary<(Type, string), Action<Component, object?>?> sReceivers = [];

    internal static bool Send(SceneObject target, string method, object? argument)
    {
        var received = false;
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (ReceiverOf(component.GetType(), method) is not { } receiver)
                continue;
            receiver(component, argument);
            received = true;
        }
        return received;
    }

    internal static bool Broadcast(SceneObject target, string method, object? argument)
    {
        var received = Send(target, method, argument);
        // The |= evaluates its right side even when received is already true, so no child is
        // skipped.
        for (var i = 0; i < target.Children.Count; i++)
            received |= Broadcast(target.Children[i], method, argument);
        return received;
    }

    private static Action<Component, object?>? ReceiverOf(Type type, string method)
    {
        if (!sReceivers.TryGetValue((type, method), out var receiver))
            sReceivers[(type, method)] = receiver = Find(type, method);
        return receiver;
    }

    private static Action<Component, object?>? Find(Type type, string method)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Goes from the most derived class upwards, so the nearest declaration wins; DeclaredOnly
        // at each level also reaches private methods of base classes.
        for (var level = type; level is not null && level != typeof(EngineObject); level = level.BaseType)
        {
            foreach (var candidate in level.GetMethods(own))
            {
                if (candidate.Name != method || candidate.GetParameters().Length > 1)
                    continue;
                var invoker = MethodInvoker.Create(candidate);
                return candidate.GetParameters().Length == 0
                    ? (component, _) => invoker.Invoke(component)
                    : (component, argument) => invoker.Invoke(component, argument);
            }
        }
        return null;
    }
}
