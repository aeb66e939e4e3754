/*
 * Turns the names that layouts write into component types and lists the fields of a type that a
 * layout can link, keeping both answers in static caches shared by all worlds.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Cairnwake.Engine;

/// <summary>The components of all loaded assemblies by their plain names, and their fields that layouts fill.</summary>
static class ComponentTypes
{
    static readonly ConcurrentDictionary<string, Type> Known = new();
    static readonly HashSet<Assembly> Read = [];
    static readonly ConcurrentDictionary<Type, List<FieldInfo>> Links = new();

    public static Type? Find(string name)
    {
        if (Known.TryGetValue(name, out Type? type))
            return type;
        // Each assembly is read once, but every miss goes through the loaded ones again, so one
        // that was loaded later is still found. Where two types share a plain name, the first
        // stays.
        string engine = typeof(Component).Assembly.GetName().Name!;
        lock (Read) // so that nobody misses a type that another world is just finding
            foreach (Assembly assembly in AppDomain.CurrentDomain.GetAssemblies())
                if (Read.Add(assembly) && (assembly == typeof(Component).Assembly || assembly.GetReferencedAssemblies().Any(other => other.Name == engine)))
                    foreach (Type found in assembly.GetTypes())
                        if (!found.IsAbstract && typeof(Component).IsAssignableFrom(found))
                            Known.TryAdd(found.Name, found);
        return Known.GetValueOrDefault(name);
    }

    /// <summary>
    /// The cache goes by type alone, so every call must bring the same test.
    /// </summary>
    public static List<FieldInfo> LinksOf(Type type, Func<FieldInfo, bool> isLink) => Links.GetOrAdd(type, static (type, isLink) =>
    {
        List<FieldInfo> fields = [];
        // Reflection doesn't give the private fields of base types, hence the climb level by
        // level.
        for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
            fields.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(isLink));
        return fields;
    }, isLink);
}
