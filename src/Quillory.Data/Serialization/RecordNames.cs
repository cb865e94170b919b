using System.Collections.Frozen;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quillory.Data;

/// <summary>The type names in stored games: only the records that a game consists of can be named there.</summary>
/// <remarks>Such text comes from files and other devices, so a name is looked up in this list and never handed to the runtime.</remarks>
internal sealed class RecordNames : ISerializationBinder
{
    private const string Module = "Quillory.Data";
    private readonly FrozenDictionary<string, Type> types;

    public RecordNames(params Type[] roots)
    {
        var found = new HashSet<Type>();
        foreach (var root in roots)
            Add(root, found);
        types = found.ToFrozenDictionary(type => type.ToString());
    }

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName) =>
        (assemblyName, typeName) = (Module, serializedType.ToString());

    public Type BindToType(string? assemblyName, string typeName) =>
        assemblyName == Module && types.TryGetValue(typeName, out var type)
            ? type
            : throw new JsonSerializationException($"No record is named '{typeName}, {assemblyName}'.");

    private static void Add(Type type, HashSet<Type> found)
    {
        var isRecord = type.Assembly == typeof(RecordNames).Assembly && type.IsClass;
        var parts = type.IsArray ? [type.GetElementType()!] : type.GetGenericArguments();
        if (!isRecord && parts.Length == 0 || !found.Add(type))
            return;
        if (isRecord)
            parts = [.. from field in type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                        where !field.IsDefined(typeof(JsonIgnoreAttribute))
                        select field.FieldType];
        foreach (var part in parts)
            Add(part, found);
    }
}
