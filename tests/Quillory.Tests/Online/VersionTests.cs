/*
 * Takes a fingerprint of what devices send each other and compares it, together with
 * RoomProtocol.Version, with the pair in Known. Reflection gathers the remote calls of a running
 * app's room views and, through Add, the shape of the requests, notices and saved game data. A
 * changed name, type or enum entry gives another print, and the test fails until Known is brought
 * up to date.
 */
using System.Collections;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Online;

namespace Quillory.Tests.Online;

public sealed class VersionTests
{
    /// <summary>Of what devices tell each other, under the version that understands it.</summary>
    private static readonly (int Version, string Print) Known = (1, "6f4f46e42702dcd1");

    [Fact]
    public async Task What_devices_tell_each_other_changes_with_the_version_alone()
    {
        await using var table = await AppTable.Start();
        table.Host.Open();
        var calls =
            from view in Values<RoomView>(table.Host.Get<RoomClient>())
            from call in Values<RemoteCallBase>(view)
            select $"{call.Name} {call.Way} {string.Join(' ', call.GetType().GenericTypeArguments.Select(type => type.Name))}";
        var records = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var root in typeof(RoomRequest).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(RoomRequest)) || type.IsSubclassOf(typeof(RoomNotice)))
            .Concat([typeof(GameData), typeof(ReconnectData), typeof(AnswerResultData)]))
            Add(root);
        // Both parts are sorted by ordinal, so the order in which reflection finds things doesn't
        // matter. 16 hex digits are the first 8 bytes of the hash.
        var print = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', calls.Order(StringComparer.Ordinal).Concat(records)))))[..16];
        // Both halves must match, so raising the version alone fails too until Known follows.
        Assert.True(Known == (RoomProtocol.Version, print),
            $"Games of the last release may not understand this one: raise RoomProtocol.Version, unless it is new since then, and put ({RoomProtocol.Version}, \"{print}\") here.");

        void Add(Type type)
        {
            // Looks inside generics and arrays first, because the container itself is mostly
            // foreign and ends at the next check: a Dictionary<string, RoomValue> still leads to
            // RoomValue.
            foreach (var part in type.GenericTypeArguments.Append(type.GetElementType()).OfType<Type>())
                Add(part);
            // Adding the name before the members are visited ends the recursion for types that
            // refer to each other.
            if (type.Assembly != typeof(GameData).Assembly || !records.Add(type.FullName!))
                return;
            var members = type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Select(property => ((MemberInfo)property, property.PropertyType))
                .Concat(type.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => ((MemberInfo)field, field.FieldType)));
            foreach (var (member, content) in members.Where(entry => entry.Item1.GetCustomAttribute<JsonIgnoreAttribute>() is null))
            {
                records.Add($"{type.Name}.{member.Name} {content}");
                Add(content);
            }
            // GetNames sorts by value, so two names that swap their values change the print as
            // well.
            if (type.IsEnum)
                records.Add($"{type.Name} {string.Join(' ', Enum.GetNames(type))}");
        }
    }

    /// <summary>
    /// Reads the dictionaries in the non-public instance fields of the owner's own type; private
    /// fields of a base class aren't found.
    /// </summary>
    private static IEnumerable<T> Values<T>(object owner) => owner.GetType().GetFields(BindingFlags.NonPublic | BindingFlags.Instance)
        .Select(field => field.GetValue(owner)).OfType<IDictionary>().SelectMany(entries => entries.Values.OfType<T>());
}
