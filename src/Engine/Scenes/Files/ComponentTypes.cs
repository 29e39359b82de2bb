/*
 * Resolves a component's name to its class through a cache that reflection fills. Find asks the
 * cache first, scans the loaded assemblies only on a miss and then asks again, so a name that is
 * still unknown gives null.
 */
namespace NightShift.Engine;

/// <summary>The component classes by their names in code, as scene files name them.</summary>
internal static class ComponentTypes
{
    private static readonly Dictionary<string, Type> sTypes = [];
    private static int sAssembliesRead;

    internal static Type? Find(string name)
    {
        if (sTypes.TryGetValue(name, out var known))
            return known;
        Read();
        return sTypes.GetValueOrDefault(name);
    }

    private static void Read()
    {
        var engine = typeof(Component).Assembly;
        var assemblies = AppDomain.CurrentDomain.GetAssemblies();
        // An unchanged number of loaded assemblies means there is nothing new to scan, which keeps
        // repeated misses cheap.
        if (assemblies.Length == sAssembliesRead)
            return;
        sAssembliesRead = assemblies.Length;
        foreach (var assembly in assemblies)
        {
            if (assembly != engine && assembly.GetReferencedAssemblies().All(r => r.Name != engine.GetName().Name))
                continue;
            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsAbstract && type.IsSubclassOf(typeof(Component)))
                    sTypes[type.Name] = type;
            }
        }
    }
}
