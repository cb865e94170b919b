/*
 * Lists by reflection the public string constants a type declares itself, skipping inherited ones
 * and static readonly fields.
 */
using System.Reflection;

namespace Quillory.Data;

internal static class ConstantFields
{
    public static IEnumerable<(string Name, string Text)> Of(Type type) =>
        from field in type.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        where field is { IsLiteral: true } && field.FieldType == typeof(string)
        select (field.Name, (string)field.GetRawConstantValue()!);
}
